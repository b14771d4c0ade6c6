/*
 * Gathers the route tables of the service into two maps from a full request path to its route,
 * both filled once when the module loads. A table holds just the end of each path; `under` puts
 * the service segment and the version in front of it. The segment need not match the folder that a
 * table comes from: albums and boards are served under chat, places under business and the planner
 * under social. Moving a table to another call therefore changes the addresses that clients must
 * use.
 */
import { albumRoutes } from "@local/service/albums/albumRoutes";
import { credentialRoutes } from "@local/service/auth/credentialRoutes";
import { guestRoutes } from "@local/service/auth/guestRoutes";
import { loginRoutes } from "@local/service/auth/loginRoutes";
import { pinRoutes } from "@local/service/auth/pinRoutes";
import { registrationRoutes } from "@local/service/auth/registrationRoutes";
import { categoryRoutes } from "@local/service/boards/categoryRoutes";
import { postRoutes } from "@local/service/boards/postRoutes";
import { businessRoutes, walletRoutes } from "@local/service/business/businessRoutes";
import { bookmarkRoutes } from "@local/service/chat/bookmarkRoutes";
import { folderLinkRoutes } from "@local/service/chat/folderLinks";
import { folderRoutes } from "@local/service/chat/folderRoutes";
import { groupRoutes } from "@local/service/chat/groupRoutes";
import { memberRoutes } from "@local/service/chat/memberRoutes";
import { messageRoutes } from "@local/service/chat/messageRoutes";
import { receiptRoutes } from "@local/service/chat/receiptRoutes";
import { reportRoutes } from "@local/service/chat/reportRoutes";
import { anonymousProfileRoutes } from "@local/service/openChats/anonymousProfileRoutes";
import { openChatRoutes } from "@local/service/openChats/openChatRoutes";
import { orderRoutes } from "@local/service/order/orderRoutes";
import { itemChatRoutes } from "@local/service/planner/itemChat";
import { plannerRoutes } from "@local/service/planner/plannerRoutes";
import { accountRoutes } from "@local/service/profile/accountRoutes";
import { addressRoutes } from "@local/service/profile/addressRoutes";
import { placeRoutes } from "@local/service/profile/places";
import { friendRoutes } from "@local/service/social/friendRoutes";
import { generalRoutes } from "@local/service/social/generalRoutes";
import { linkRoutes } from "@local/service/social/linkRoutes";
import { notificationRoutes } from "@local/service/social/notifications";
import { profileRoutes } from "@local/service/social/profileRoutes";

/**
 * Turns tables into pairs for the Map constructor: `under("order", { "order/create": route })`
 * gives the one pair `/order/v1/order/create` and `route`. The type parameter is inferred for each
 * call, so tables that are passed together must agree on one type of route.
 */
const under = <Route>(service: string, ...tables: Record<string, Route>[]) =>
  tables.flatMap((table) =>
    Object.entries(table).map(([path, route]): [string, Route] => [`/${service}/v1/${path}`, route]),
  );

/**
 * Kept apart from `routes`, so whoever looks up a path can tell the two kinds by the map in which
 * it is found.
 */
export const openRoutes = new Map([
  ...under("auth", loginRoutes, registrationRoutes, guestRoutes),
  ...under("social", generalRoutes),
  ...under("chat", folderLinkRoutes),
]);

/**
 * The same segment may occur in several calls, since their pairs simply add up. A Map keeps the
 * last value for a repeated key, so two tables under one segment must not share a path.
 */
export const routes = new Map([
  ...under("auth", credentialRoutes, pinRoutes),
  ...under("social", profileRoutes, linkRoutes, friendRoutes, plannerRoutes),
  ...under("chat", folderRoutes, groupRoutes, memberRoutes, messageRoutes, receiptRoutes, bookmarkRoutes),
  ...under("chat", albumRoutes),
  ...under("social", anonymousProfileRoutes),
  ...under("chat", openChatRoutes),
  ...under("chat", categoryRoutes, postRoutes),
  ...under("profile", accountRoutes, addressRoutes),
  ...under("business", placeRoutes, businessRoutes),
  ...under("order", orderRoutes),
  ...under("wallet", walletRoutes),
  ...under("chat", itemChatRoutes, reportRoutes),
  ...under("noti", notificationRoutes),
]);
