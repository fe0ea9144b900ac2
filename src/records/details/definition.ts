import type { Component } from 'vue'
import type { Api } from '@/server/request'
import type { CardDefinition, CountersDefinition, SecondCall } from '../cards/definition'
import type { Cell, Env, FlowProject, Label, Row, RowAction, Shown, Source } from '../types'

/** The entries of a nested list, or the rows of a second call. */
export interface Cards extends CardDefinition, Partial<SecondCall> {
  kind: 'cards'
  heading?: string
  /** Where the rows stand: in the record, or in the call's data when that isn't the list itself. */
  rows?: Source
}

/** What stands between the lines of a details body. */
export type Block = Shown &
  (
    | { kind: 'heading'; text: string }
    | {
        kind: 'section'
        title: Label
        pieces: Piece[]
        /** Pieces that show at once; the rest is folded. */ open?: number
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
        /** Only the first file shows at once. */
        folded?: boolean
        /** The files are read while `show` hides them too, so that they don't wait for the configuration. */
        eager?: boolean
      }
    | { kind: 'html'; label?: string; value: Source }
    | { kind: 'component'; component: Component }
  )

/** Everything that can stand in a details body. */
export type Piece = Cell | Block

/** The approval payload that "去审批" writes. None of it is derived from another name. */
export interface TaskDefinition {
  taskname: Label
  templatecode: string
  /** The template of one record, where it depends on the record; `templatecode` is then the usual one. */
  templatecodeOf?: (record: Row, env: Env) => string
  /** Without it the payload has no such member. */
  projectid?: FlowProject
  /** What is handed over, when it isn't the record as it was read. It sees what `also` brought. */
  condition?: (record: Row) => unknown
  solutionid?: null | ''
}

/** The query key of a files screen: it holds the relation's id, or that of the record whose own files they are. */
export type FilesDefinition = { relation: string } | { record: string }

/**
 * Once the task is seen to be open, calls `send` with the record as the server holds it now plus what was `entered`.
 * Gives false when the handler goes on without the save, which leaves him every decision but an approval.
 */
export type SaveForTask = (entered: Row, send: (record: Row) => Promise<unknown>) => Promise<boolean>

export interface DetailsDefinition {
  /** File name of the screen, when it isn't the directory's name followed by "Details". */
  file?: string
  /** The screen keeps its own title, whatever the list is called. */
  ownTitle?: boolean
  /** The query key of the record's id, when it isn't "entityID". */
  id?: string
  load?: Api
  /** What `load` is asked, when that isn't the id under the family's key. */
  request?: (id: string, query: Env['query']) => Row
  /** The query key under which the list hands over its row. Opened without one, `load` is asked, if there is one. */
  handed?: string
  /** Further records, whose fields the pieces read like the record's own, or under `as`. The approval doesn't get them. */
  also?: (SecondCall & { as?: string })[]
  /** Reads the record when it doesn't come by its id alone. */
  read?: (id: string, query: Record<string, string>) => Promise<Row>
  /** What is shown, below the failure, while the record can't be read. */
  meanwhile?: (query: Record<string, string>) => Row | undefined
  pieces: Piece[]
  /** Without it the flow part is switched off. */
  task?: TaskDefinition
  /** The ball of attachments; by default where there is a task. */
  attachments?: boolean
  /**
   * "审批流程"; by default where there is a task. 'always' shows the flow's buttons with an empty history too,
   * 'todo' only to whoever came from a task.
   */
  history?: boolean | 'always' | 'todo'
  /** Further buttons in the bar at the bottom. */
  actions?: RowAction[]
  /** Codes of the server's configuration values that labels and conditions look at. */
  config?: string[]
  /** Asks for the former values of the fields that the last change altered. */
  changes?: (id: string, record: Promise<Row>) => Promise<Row | undefined>
  afterLoad?: (record: Row, env: Env) => unknown
  /** What the handler is asked at "去审批" when `also` or `afterLoad` keeps failing: it says what he would go without. */
  withoutFurther?: string
  /** Runs before "去审批" opens the approval; false keeps the screen. It writes only through `save`. */
  beforeApprove?: (record: Row, save: SaveForTask) => Promise<boolean | void> | boolean | void
}
