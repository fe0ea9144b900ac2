import { settings } from '@/settings'
import { inTime } from './inTime'
import { onPhone } from './native'
import { store } from './store'
import { uuid } from './uuid'

type Event = 'click' | 'receive' | 'id'

const handlers: Record<Event, Set<() => void>> = { click: new Set(), receive: new Set(), id: new Set() }
const emit = (event: Event) => handlers[event].forEach((handler) => handler())

/** 'click': the user tapped a notification; 'receive': one arrived while the client runs; 'id': this phone's id changed. */
export function onPush(event: Event, handler: () => void): () => void {
  handlers[event].add(handler)
  return () => handlers[event].delete(handler)
}

/** This client's id for notifications. Without a push service the client makes one up, since the login needs an id. */
export async function pushId(): Promise<string> {
  const given = settings.pushService && onPhone() ? await inTime(5000, register).catch(() => '') : ''
  return given || store.get('cid') || uuid()
}

/** The id may come long after the login has been sent with another. */
function keep(id: string) {
  if (id === store.get('cid')) return
  store.set('cid', id)
  emit('id')
}

async function register(): Promise<string> {
  const { PushNotifications: service } = await import('@capacitor/push-notifications')
  await service.addListener('pushNotificationActionPerformed', () => emit('click'))
  await service.addListener('pushNotificationReceived', () => emit('receive'))
  return new Promise((resolve, reject) => {
    void service.addListener('registration', ({ value }) => {
      keep(value)
      resolve(value)
    })
    void service.addListener('registrationError', reject)
    service
      .register()
      .then(() => service.requestPermissions())
      .catch(reject)
  })
}
