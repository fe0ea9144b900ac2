import { ref, watch } from 'vue'
import { store } from '@/phone/store'

const atMost = 20
const kept = (): [key: string, text: string][] => store.get('explain') || []
const keyOf = (subject: string) => JSON.stringify([store.get('url'), store.get('userID'), subject])
const others = (subject: string) => kept().filter(([key]) => key !== keyOf(subject))

/** "通过" and "通过并结束" share their opinion. */
export const subjectOf = (kind: string, taskId: string) =>
  `${['approve', 'finish'].includes(kind) ? 'accept' : kind} ${taskId}`

export const forgetOpinion = (subject: string) => store.set('explain', others(subject))

/** An opinion that is stored as it is typed, so that it survives a restart. It is kept per server and user. */
export function useOpinion(subject: string) {
  const key = keyOf(subject)
  const opinion = ref(new Map(kept()).get(key) ?? '')
  watch(opinion, (text) => store.set('explain', [...others(subject), [key, text]].slice(-atMost)), { flush: 'sync' })
  return opinion
}
