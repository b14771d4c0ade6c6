/** Lets a screen handle a back press itself, instead of being closed by it. */

/** Returns true when it has handled the press. */
type BackHandler = () => boolean | undefined;

const DEFAULT_NAME = "hardwareBackPress";

/** Newest first. */
let handlers: readonly { name: string; listener: BackHandler }[] = [];

export function addBackHandler(name: string | undefined, listener: BackHandler): void {
  handlers = [{ name: name ?? DEFAULT_NAME, listener }, ...handlers];
}

/** With a name, removes that name's newest listener, whichever function it is. */
export function removeBackHandler(name = DEFAULT_NAME, listener?: BackHandler): void {
  const found = handlers.find((each) => each.name === name && (name !== DEFAULT_NAME || each.listener === listener));
  handlers = handlers.filter((each) => each !== found);
}

/** Asks the named listeners, then the others, until one has handled the press. */
export const offerBackPress = (): boolean =>
  handlers.some(({ name, listener }) => name !== DEFAULT_NAME && listener()) ||
  handlers.some(({ name, listener }) => name === DEFAULT_NAME && listener());
