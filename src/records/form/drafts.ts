import { shallowReactive } from 'vue'
import type { Screen } from '@/navigation'
import { uuid } from '@/phone/uuid'
import type { filetemplate } from '@/server/api/flow'
import type { Known } from '@/server/entered'
import { Cancelled } from '@/server/errors'
import type { FileRecord } from '@/server/files'
import type { Row } from '../types'
import type { Field } from './field'

type FilesField = Extract<Field, { kind: 'files' }>

/** What has become of a record that was sent. */
export interface Fate {
  /** The form shows it from then on, and whoever leaves the form is told. */
  news: string
  /** Why sending it again may do harm. The next press asks first. */
  risk?: string
}

/** What the user has entered on the submission screen. */
export interface Submission {
  opinion: string
  /** The chosen handler's entry in the submission. `actityid` is the step that he was chosen for. */
  handler: Row
  /** The chosen handler's name. */
  name: string
}

/** What has become of a record and its files so far. A form that is restored after a restart still knows it. */
export interface Progress extends Partial<Known> {
  /** The record's id, once it has been saved. */
  savedId?: string
  /** This form has created it. */
  created?: boolean
  /** What became of the last save. */
  saved?: Fate
  /** What became of the submission. It outlasts a later save. */
  submitted?: Fate
  submission?: Submission
  /** The uploaded files by relation id, so that every copy can show their names. */
  files: Record<string, FileRecord[]>
}

/**
 * The state that all copies of one form share.
 *
 * A picker screen opens a new copy of the form instead of answering the old one: the half-filled record travels in the
 * query, from the form to the picker and from there to the new copy. So the choice is a step that back undoes, since it
 * shows the earlier copy as it was. Whichever copy is sent must know if the record has been saved already, or it would
 * create a second one.
 */
export interface Draft extends Progress {
  /** Counts the presses of "保存" and "提交", and those that were given up. */
  press: number
  /** What will have become of the record if the call under way is never answered. */
  doubt?: Pick<Progress, 'saved' | 'submitted' | 'lost'>
  /** The screen that the form began on, with its query. */
  first?: Screen
  /** How far from the top of its screen the field stood whose picker screen was opened last. */
  chosenAt?: number
  template?: filetemplate
  /** The field whose upload screen is open. */
  uploading?: FilesField
  /** Files were perhaps being uploaded at that moment. */
  uploadCut?: boolean
}

const drafts = new Map<string, Draft>()

export function draftOf(token: string): Draft {
  let draft = drafts.get(token)
  if (!draft) drafts.set(token, (draft = shallowReactive<Draft>({ press: 0, files: {} })))
  return draft
}

const copies = new WeakMap<Draft, Set<Row>>()

/** The records of all open copies of a form. Each takes over what others have changed. */
export const copiesOf = (draft: Draft): Set<Row> => copies.get(draft) ?? new Set()

/** Counts a record among them until its screen closes. */
export function noteCopy(draft: Draft, record: Row, screen: Screen) {
  const all = copiesOf(draft)
  copies.set(draft, all.add(record))
  screen.on('close', () => all.delete(record))
}

/** What is known of its record on the server. Of a new one that is nothing at first. */
export const knownOf = ({ read = {}, held = read, lost = [], open = [] }: Progress): Known => ({
  read,
  held,
  lost,
  open,
})

export const fateOf = ({ submitted, saved }: Draft): Fate | undefined => submitted ?? saved

/** One press of "保存" or "提交". */
export interface Press {
  screen: Screen
  /** The form's draft. */
  token: string
  /** The user wants to send again what may have arrived. */
  isRepeated?: boolean
  /** Whether the user has given it up, or another has begun since. */
  isOver(): boolean
  /** Throws if it is over: then nothing is asked or sent for it any more. It belongs after whatever is awaited. */
  goOn(): void
}

export function beginPress(screen: Screen, token: string): Press {
  const draft = draftOf(token)
  const mine = ++draft.press
  const isOver = () => screen.closed || mine !== draft.press
  function goOn() {
    if (isOver()) throw new Cancelled()
  }
  return { screen, token, isOver, goOn }
}

/** Begins a draft, or takes over a restored one, for as long as the form's first copy is open. */
export function newDraft(first: Screen, token = uuid()): string {
  draftOf(token).first = first
  first.on('close', () => endDraft(token))
  return token
}

const endDraft = (token: string) => void drafts.delete(token)
