import {
  type MouseEvent,
  type PointerEvent as ReactPointerEvent,
  useEffect,
  useEffectEvent,
  useRef,
  useState,
} from "react";

/** In pixels. A press that moves less than this is a click. */
const SLOP = 6;

interface Point {
  x: number;
  y: number;
}

const isOutsideWindow = ({ x, y }: Point) => x < 0 || y < 0 || x > innerWidth || y > innerHeight;

/**
 * Lets an element be dragged out of the window. It does not use the browser's drag and drop, which reports a drop on
 * the desktop in the same way as a cancellation by Escape.
 */
export function usePullOut(onPulledOut: () => void) {
  const [start, setStart] = useState<Point>();
  const [pointer, setPointer] = useState<Point>();
  const wasDragged = useRef(false);
  const report = useEffectEvent(onPulledOut);

  useEffect(() => {
    if (!start) return;
    function end() {
      setStart(undefined);
      setPointer(undefined);
    }
    const move = ({ clientX: x, clientY: y }: PointerEvent) => {
      wasDragged.current ||= Math.hypot(x - start.x, y - start.y) > SLOP;
      if (wasDragged.current) setPointer({ x, y });
    };
    function drop({ clientX: x, clientY: y }: PointerEvent) {
      end();
      if (isOutsideWindow({ x, y })) report();
    }
    const listening = new AbortController();
    const { signal } = listening;
    addEventListener("pointermove", move, { signal });
    addEventListener("pointerup", drop, { signal });
    addEventListener("pointercancel", end, { signal });
    addEventListener("keydown", ({ key }) => key === "Escape" && end(), { signal });
    return () => listening.abort();
  }, [start]);

  return {
    /** The position of the pointer while the element is dragged. */
    pointer,
    handlers: {
      onPointerDown({ button, clientX: x, clientY: y }: ReactPointerEvent) {
        wasDragged.current = false;
        if (button === 0) setStart({ x, y });
      },
      /** Suppresses the click after a drag that ends on the element. A click by keyboard has no `detail`. */
      onClickCapture(event: MouseEvent) {
        if (wasDragged.current && event.detail > 0) event.stopPropagation();
      },
      /** Prevents the browser's own dragging of pictures. */
      onDragStart: (event: MouseEvent) => event.preventDefault(),
    },
  };
}
