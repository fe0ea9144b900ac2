import { ref, watch } from 'vue'
import { store } from '@/phone/store'

const atMost = 20
const kept = (): [key: string, text: string][] => store.get('explain') || []

/** An opinion being typed outlives its screen and a restart of the app. Only the account that typed it finds it again. */
export function useOpinion(subject: string) {
  const key = JSON.stringify([store.get('url'), store.get('userID'), subject])
  const others = () => kept().filter(([other]) => other !== key)
  const opinion = ref(new Map(kept()).get(key) ?? '')
  watch(opinion, (text) => store.set('explain', [...others(), [key, text]].slice(-atMost)), { flush: 'sync' })
  return { opinion, forget: () => store.set('explain', others()) }
}
