import { type ComponentType, useLayoutEffect, useState } from "react";

type PropertiesOf<Exported> = Exported extends ComponentType<infer Properties> ? Properties : never;

/**
 * A screen or modal whose code is loaded when it is first shown:
 * `onDemand(() => import("./LoginScreen"), "LoginScreen")`. React's own `lazy` holds each first opening for 300 ms.
 */
export function onDemand<Module, Name extends keyof Module>(load: () => Promise<Module>, name: Name) {
  type Properties = PropertiesOf<Module[Name]> & object;
  let loaded: ComponentType<Properties> | undefined;
  const preload = async () => {
    loaded ??= (await load())[name] as ComponentType<Properties>;
  };

  function OnDemand(properties: Properties) {
    const [Shown, setShown] = useState(() => loaded);
    useLayoutEffect(() => {
      if (Shown) return;
      // Thrown inside a state update, the error reaches the nearest error boundary. Mounting again tries again.
      const fail = (error: unknown) =>
        setShown(() => {
          throw error;
        });
      preload().then(() => setShown(() => loaded), fail);
    }, [Shown]);
    return Shown ? <Shown {...properties} /> : null;
  }

  return Object.assign(OnDemand, { preload });
}
