import { AnswerOrder } from "@/services/requests/AnswerOrder";

/** Recognises stale profiles, by user id: a profile requested before a change would restore the old value. */
export const profileAnswers = new AnswerOrder();
