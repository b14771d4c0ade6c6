/** Chat requests that the service also accepts over the socket. The app itself sends them over HTTP. */
import { emitWithAck } from "./emitWithAck";

export enum ChatSocketRequest {
  SEND_MESSAGE = "SendMessage",
  DELETE_MESSAGES = "DeleteMessages",
  SEEN_MESSAGE = "SeenMessage",
  RECEIVED_MESSAGE = "ReceivedMessage",
  UNGET_MESSAGES = "UngetMessages",
  GET_MULTI_GROUPS_MESSAGES = "GetMultiGroupsMessages",
  GROUP_REQUEST_BUSINESS_SUPPORT = "GroupRequestBusinessSupport",
  GROUP_GET_UPDATED_LIST = "GroupGetUpdatedList",
  GROUP_GET_DETAIL = "GroupGetDetail",
  GROUP_MEMBER_ADD = "GroupMemberAdd",
  GROUP_MEMBER_INFO = "GroupMemberInfo",
  GROUP_MEMBER_APPROVE_WAITING = "GroupMemberApproveWaiting",
  GROUP_MEMBER_REJECT_WAITING = "GroupMemberRejectWaiting",
  GROUP_REQUEST_SUPPORT = "GroupRequestSupport",
}

/** For the requests that bring whole lists. */
export const SOCKET_LONG_TIMEOUT = 80_000;

const request = (name: ChatSocketRequest, timeout?: number) => (payload?: object) =>
  emitWithAck(name, payload, timeout);

export const ChatSocketService = {
  sendMessage: request(ChatSocketRequest.SEND_MESSAGE),
  deleteMessages: request(ChatSocketRequest.DELETE_MESSAGES),
  seenMessage: request(ChatSocketRequest.SEEN_MESSAGE),
  receivedMessage: request(ChatSocketRequest.RECEIVED_MESSAGE),
  ungetMessages: request(ChatSocketRequest.UNGET_MESSAGES, SOCKET_LONG_TIMEOUT),
  getMultiGroupsMessages: request(ChatSocketRequest.GET_MULTI_GROUPS_MESSAGES, SOCKET_LONG_TIMEOUT),
  groupRequestBusinessSupport: request(ChatSocketRequest.GROUP_REQUEST_BUSINESS_SUPPORT),
  groupGetUpdatedList: request(ChatSocketRequest.GROUP_GET_UPDATED_LIST, SOCKET_LONG_TIMEOUT),
  groupGetDetail: request(ChatSocketRequest.GROUP_GET_DETAIL),
  groupMemberAdd: request(ChatSocketRequest.GROUP_MEMBER_ADD),
  groupMemberInfo: request(ChatSocketRequest.GROUP_MEMBER_INFO),
  groupMemberApproveWaiting: request(ChatSocketRequest.GROUP_MEMBER_APPROVE_WAITING),
  groupMemberRejectWaiting: request(ChatSocketRequest.GROUP_MEMBER_REJECT_WAITING),
  groupRequestSupport: request(ChatSocketRequest.GROUP_REQUEST_SUPPORT),
};
