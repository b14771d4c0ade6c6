import { loginRoutes, passwordRoutes } from "@local/service/auth/loginRoutes";
import { registrationRoutes } from "@local/service/auth/registrationRoutes";
import { bookmarkRoutes } from "@local/service/chat/bookmarkRoutes";
import { folderRoutes } from "@local/service/chat/folderRoutes";
import { groupRoutes } from "@local/service/chat/groupRoutes";
import { messageRoutes } from "@local/service/chat/messageRoutes";
import { receiptRoutes } from "@local/service/chat/receiptRoutes";
import { friendRoutes } from "@local/service/social/friendRoutes";
import { generalRoutes } from "@local/service/social/generalRoutes";
import { notificationRoutes } from "@local/service/social/notifications";
import { plannerRoutes } from "@local/service/social/plannerRoutes";
import { profileRoutes } from "@local/service/social/profileRoutes";

const under = <Route>(service: string, ...tables: Record<string, Route>[]) =>
  tables.flatMap((table) =>
    Object.entries(table).map(([path, route]): [string, Route] => [`/${service}/v1/${path}`, route]),
  );

export const openRoutes = new Map([
  ...under("auth", loginRoutes, registrationRoutes),
  ...under("social", generalRoutes),
]);

export const routes = new Map([
  ...under("auth", passwordRoutes),
  ...under("social", profileRoutes, friendRoutes, plannerRoutes),
  ...under("chat", folderRoutes, groupRoutes, messageRoutes, receiptRoutes, bookmarkRoutes),
  ...under("noti", notificationRoutes),
]);
