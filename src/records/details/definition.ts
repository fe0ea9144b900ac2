import type { Component } from 'vue'
import type { Api } from '@/server/request'
import type { Cell, Env, FlowProject, Label, Row, RowAction, Shown, Source, Target } from '../types'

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
    | { kind: 'tabs'; tabs: ({ title: string; pieces: Piece[] } & Shown)[] }
    | {
        kind: 'cards'
        heading?: string
        rows: Source
        title?: Source
        lines: Cell[]
        /** Where a card leads. */
        target?: Target
        actions?: RowAction[]
      }
    | { kind: 'files'; label: Label; relation: Source }
    | { kind: 'html'; label?: string; value: Source }
    | { kind: 'component'; component: Component }
  )

/** Everything that can stand in a details body. */
export type Piece = Cell | Block

/** The approval payload that "去审批" writes. None of it is derived from another name. */
export interface TaskDefinition {
  taskname: Label
  templatecode: string
  projectid: FlowProject
  solutionid?: null | ''
}

export interface DetailsDefinition {
  /** File name of the screen, when it isn't the directory's name followed by "Details". */
  file?: string
  load?: Api
  /** Reads the record when it doesn't come by its id alone. */
  read?: (id: string, query: Record<string, string>) => Promise<Row>
  pieces: Piece[]
  /** Without it the flow part is switched off. */
  task?: TaskDefinition
  /** Codes of the server's configuration values that labels and conditions look at. */
  config?: string[]
  /** Asks for the former values of the fields that the last change altered. */
  changes?: (id: string, record: Promise<Row>) => Promise<Row | undefined>
  afterLoad?: (record: Row, env: Env) => unknown
  /** Runs before "去审批" opens the approval; false keeps the screen. */
  beforeApprove?: (record: Row, env: Env) => Promise<boolean | void> | boolean | void
}
