import type { Component } from 'vue'
import type { Api } from '@/server/request'
import type { Barrier } from '@/workflow/handover'
import type { CardDefinition, CountersDefinition, SecondCall } from '../cards/definition'
import type { Cell, Env, FlowProject, Label, Row, RowAction, Shown, Source } from '../types'

/** Cards inside details: for a list within the record, or for the rows that `load` gives. */
export interface Cards extends CardDefinition, Partial<SecondCall> {
  kind: 'cards'
  heading?: string
  /** The field that holds the rows: in the record, or in the response to `load` unless that is the list itself. */
  rows?: Source
  /**
   * 'first' shows only the first page of `load`, and 'pressed' the next one whenever "显示更多" is pressed, as for the
   * records of a whole project. Otherwise further pages follow as long as they come full.
   */
  paging?: 'first' | 'pressed'
}

/** A piece of the details that isn't a line. The kinds are listed under "Details" in docs/families.md. */
export type Block = Shown &
  (
    | { kind: 'heading'; text: string }
    | {
        kind: 'section'
        title: Label
        pieces: Piece[]
        /** How many pieces show before "显示更多" is pressed. */
        open?: number
      }
    | { kind: 'panels'; panels: ({ title: Label; pieces: Piece[] } & Shown)[] }
    | { kind: 'tabs'; tabs: ({ title: string; pieces: Piece[] } & Shown)[] }
    | Cards
    | ({ kind: 'counters' } & CountersDefinition)
    | { kind: 'made'; pieces: (record: Row, env: Env) => Piece[] }
    | {
        kind: 'files'
        label: Label
        relation: Source
        /** Shows only the first file until "显示更多" is pressed. */
        folded?: boolean
        /**
         * Loads the files even while `show` hides them, so that they needn't wait for the `config` that `show` reads.
         */
        eager?: boolean
      }
    | { kind: 'html'; label?: string; value: Source }
    | { kind: 'component'; component: Component }
  )

/** A line or a block of the details. */
export type Piece = Cell | Block

/** What "去审批" hands to the approval screen. Nothing in it is derived from the family's `name` or `code`. */
export interface TaskDefinition {
  taskname: Label
  templatecode: string
  /** Gives the template code, if that depends on the record. `templatecode` then names the usual one. */
  templatecodeOf?: (record: Row, env: Env) => string
  /** The record's project, usually 'pId'. If it is left out, no `projectid` is sent. */
  projectid?: FlowProject
  /** Builds the `condition` that the flow gets instead of the loaded record. Its argument includes `also`'s fields. */
  condition?: (record: Row) => unknown
  solutionid?: null | ''
}

/**
 * Names the query key that a files screen reads. With `{ relation: 'id' }`, `query.id` is a relation id. With
 * `{ record: 'id' }` it is a record's id, and the screen shows the files of that record's form.
 */
export type FilesDefinition = { relation: string } | { record: string }

/**
 * Checks that the task is still open, then calls `send` with the server's current record and what the handler has edited
 * in it. Gives false if the save was refused and the handler goes on anyway. They can then do anything but approve.
 */
export type SaveForTask = (send: (record: Row) => Promise<unknown>) => Promise<boolean>

export interface DetailsDefinition {
  /** The screen's file name. By default the directory's last part plus "Details", such as DesignConceptDetails. */
  file?: string
  /** Keeps the title from the route table, instead of the list's name plus "详情". */
  ownTitle?: boolean
  /** The query key of the record's id; "entityID" by default. */
  id?: string
  load?: Api
  /** Builds the body for `load`. By default it is the id under the family's `key`: `{ dcId: id }`. */
  request?: (id: string, query: Env['query']) => Row
  /** The list passes its whole row under this query key, such as 'list'. `load` is then only the fallback. */
  handed?: string
  /**
   * Further requests, made once the record has loaded. The pieces can read their fields like the record's own, or under
   * the name `as`. They aren't handed to the approval, unless `task.condition` includes them.
   */
  also?: (SecondCall & { as?: string })[]
  /** Loads the record in any other way, instead of `load`. */
  read?: (id: string, query: Record<string, string>) => Promise<Row>
  /** Gives a partial record to show if loading fails, for example from values in the query. */
  meanwhile?: (query: Record<string, string>) => Row | undefined
  pieces: Piece[]
  /** Turns on the flow part: the attachments, "审批流程" and, when opened from a task, "去审批". */
  task?: TaskDefinition
  /** Whether to show the attachment ball. By default it is shown if there is a `task`. */
  attachments?: boolean
  /**
   * Whether to load the approval history for "审批流程"; by default if there is a `task`. With 'always' the flow's
   * buttons show even if the history is empty. With 'todo' it loads only when the details are opened from a task.
   */
  history?: boolean | 'always' | 'todo'
  /** Further buttons in the bar at the bottom. */
  actions?: RowAction[]
  /** The server's configuration values to load, by code. Labels and `show` functions find them in `env.config`. */
  config?: string[]
  /** Loads the former values of the fields that the last change altered, for the lines with the option `changes`. */
  changes?: (id: string, record: Promise<Row>) => Promise<Row | undefined>
  afterLoad?: (record: Row, env: Env) => unknown
  /** The question at "去审批" if `also` or `afterLoad` keeps failing. It should say what would be missing. */
  withoutFurther?: string
  /**
   * Runs before "去审批" opens the approval. With `save` it saves a record that `openForEditing` has let the handler edit.
   * What it gives keeps him from approving the record, and from nothing else.
   */
  beforeApprove?: (record: Row, save: SaveForTask, env: Env) => Promise<Barrier | void> | Barrier | void
}
