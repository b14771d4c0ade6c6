export { preloadLoginScreen, signIn } from "./feature";
