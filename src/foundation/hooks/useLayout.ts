import { useCallback, useState } from "react";

/** Follows the size of the element that is given `ref`; 0 by 0 until it has been measured. */
export function useLayout() {
  const [size, setSize] = useState({ width: 0, height: 0 });

  const ref = useCallback((element: HTMLElement | null) => {
    if (!element) return undefined;
    const measure = () => {
      const { offsetWidth: width, offsetHeight: height } = element;
      setSize((known) => (known.width === width && known.height === height ? known : { width, height }));
    };
    measure();
    const observer = new ResizeObserver(measure);
    observer.observe(element, { box: "border-box" });
    return () => observer.disconnect();
  }, []);

  return { size, ref };
}
