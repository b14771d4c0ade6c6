export { buildApp as setup } from "./buildApp";
