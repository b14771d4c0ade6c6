import {
  type MouseEvent,
  type PointerEvent as ReactPointerEvent,
  useEffect,
  useEffectEvent,
  useRef,
  useState,
} from "react";

/** A press that moves less is a click. */
const SLOP = 6;

interface Point {
  x: number;
  y: number;
}

const isOutsideWindow = ({ x, y }: Point) => x < 0 || y < 0 || x > innerWidth || y > innerHeight;

/**
 * Lets an element be dragged out of the window. It follows the pointer itself: the browser's drag and drop ends in the
 * same way for a drop on the desktop and for Escape.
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
    /** Where the pointer is, while the element is dragged. */
    pointer,
    handlers: {
      onPointerDown({ button, clientX: x, clientY: y }: ReactPointerEvent) {
        wasDragged.current = false;
        if (button === 0) setStart({ x, y });
      },
      /** A drag that comes back to the element is no click. One by keyboard has no `detail`. */
      onClickCapture(event: MouseEvent) {
        if (wasDragged.current && event.detail > 0) event.stopPropagation();
      },
      /** Pictures would start a drag of their own. */
      onDragStart: (event: MouseEvent) => event.preventDefault(),
    },
  };
}
