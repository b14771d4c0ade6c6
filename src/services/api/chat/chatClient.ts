/*
 * Creates the one client for the chat service, whose request builders the chat operations share.
 */
import { createApiClient } from "@/services/http/ApiClient";
import { ServiceName } from "@/services/http/addresses";

export const { command, forList, forOptional, forRecord, post } = createApiClient(ServiceName.CHAT);

export interface OfGroup {
  group_id: string;
}

export interface OfMessage extends OfGroup {
  message_id: number;
}
