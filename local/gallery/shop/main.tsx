/**
 * The sample shop: a host for ordering and booking, which no screen of the app opens. `?service=` names its back end.
 * Without the shell it has no lasting key for sealing the session, so each visit begins at the login.
 */
import "@/kit/theme/base.css";
import "@/frame/font.css";
import { openDatabase } from "@/database/session/openDatabase";
import { directToLocalService } from "@/foundation/config";
import { initPlatformInfo } from "@/foundation/platformInfo";
import { translator } from "@/locales/translator";

async function start(): Promise<void> {
  directToLocalService(new URLSearchParams(location.search).get("service") ?? import.meta.env.SERVICE_URL ?? "");
  initPlatformInfo("1.0.0");
  await translator.changeLanguage("en");
  const [{ renderShop }, database] = await Promise.all([import("./renderShop"), openDatabase()]);
  await renderShop(document.getElementById("root") ?? document.body, database);
}

start().catch(reportError);
