/** The three views of one group: its board, its conversation and its settings. */
export enum GroupTab {
  EVENT = 0,
  MESSAGE = 1,
  OPTION = 2,
}
