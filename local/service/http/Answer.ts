export interface Answer {
  status: number;
  envelope: { code: number; data: unknown; message: string };
}

export const success = (data: unknown): Answer => ({
  status: 200,
  // A copy, so that later changes of the state do not change an answer that a test holds back.
  envelope: { code: 200, data: structuredClone(data ?? null), message: "Success" },
});

export const refused = (code: number, message: string, data: unknown = null): Answer => ({
  status: 200,
  envelope: { code, data, message },
});

export const httpError = (status: number, message: string): Answer => ({
  status,
  envelope: { code: status, data: null, message },
});
