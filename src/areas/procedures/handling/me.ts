import { store } from '@/phone/store'

export const me = (): { id: string; name: string } => ({ id: store.get('userID'), name: store.get('username') })

/** Nodes, sub-tasks and work records name their people by display name, so permissions are checked by name too. */
export const isMe = (name: unknown) => !!name && name === me().name
