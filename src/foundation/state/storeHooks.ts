import { useDispatch, useSelector } from "react-redux";
import type { appStore } from "./appStore";

export const useAppDispatch = useDispatch.withTypes<typeof appStore.dispatch>();

/** Takes a slice's own selector, which names the part of the state that it reads. */
export const useAppSelector = useSelector;
