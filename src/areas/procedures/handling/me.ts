import { store } from '@/phone/store'

export const me = (): { id: string; name: string } => ({ id: store.get('userID'), name: store.get('username') })

/** A node, a sub-task and a record name their people by display name, and rights follow that. */
export const isMe = (name: unknown) => !!name && name === me().name
