/** Codes in the service's envelope. `SUCCESS` and `UNAUTHORIZED` are also used as HTTP statuses. */
export enum ResponseCode {
  SUCCESS = 200,
  PARTIAL_CONTENT = 206,
  MULTI_STATUS = 207,
  BAD_REQUEST = 400,
  UNAUTHORIZED = 401,
  FORBIDDEN = 403,
  NOT_FOUND = 404,
  UNSUPPORTED_MEDIA_TYPE = 415,
  TOO_MANY_REQUESTS = 429,
  REQUIRED_UPDATE = 888,
  MAINTENANCE = 999,
}
