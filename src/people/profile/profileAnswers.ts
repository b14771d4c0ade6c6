import { AnswerOrder } from "@/services/requests/AnswerOrder";

/** By user id. A profile that was asked for before a change would put the old value back. */
export const profileAnswers = new AnswerOrder();
