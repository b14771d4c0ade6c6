/**
 * For creations whose entry the app could not recognise in any list of the service, so that `createOnce` is of no use.
 * After a lost answer, only the user can decide whether to send the request again.
 */
import { type TextKey, translator } from "@/locales/translator";
import { isPassingFailure } from "@/services/http/failureKinds";

/** If the answer is lost, the error's message says that the request may have arrived. */
export const sayIfUnconfirmed = <Answer>(
  answer: Promise<Answer>,
  text: TextKey = "msg_request_not_confirmed",
): Promise<Answer> =>
  answer.catch((error) => {
    throw isPassingFailure(error) ? new Error(translator.t(text)) : error;
  });

/** A second press while the answer is awaited gets the same answer. Once that is there, an equal request is a new one. */
export function joinEqualRequests<Request, Answer>(operation: (request: Request) => Promise<Answer>) {
  const underWay = new Map<string, Promise<Answer>>();
  return (request: Request): Promise<Answer> => {
    const key = JSON.stringify(request);
    const answer = underWay.get(key) ?? operation(request).finally(() => underWay.delete(key));
    underWay.set(key, answer);
    return answer;
  };
}
