/** How far the sending of a message of this device has come. The service never sees it. */
export enum MessageState {
  STATE_SENDING = "SENDING",
  STATE_SENT = "SENT",
  STATE_RESENDING = "RESENDING",
  STATE_FAILED = "FAILED",
  STATE_RECEIVED = "RECEIVED",
  STATE_READ = "READ",
}
