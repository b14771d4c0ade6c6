import { type Context, createContext, use } from "react";

/** A context of `ChatProviders` with the hook that reads it. */
export function createChatContext<Value>(): [Context<Value | undefined>, () => Value] {
  const context = createContext<Value | undefined>(undefined);
  function useValue(): Value {
    const value = use(context);
    if (value === undefined) throw new Error("This view needs ChatProviders around it.");
    return value;
  }
  return [context, useValue];
}
