/** The progress of sending a message from this device. It is never sent to the service. */
export enum MessageState {
  STATE_SENDING = "SENDING",
  STATE_SENT = "SENT",
  STATE_RESENDING = "RESENDING",
  STATE_FAILED = "FAILED",
  STATE_RECEIVED = "RECEIVED",
  STATE_READ = "READ",
}
