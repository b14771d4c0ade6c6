/** The countries that are used in the code. The pickers offer more; see `LANGUAGE_TABLE`. */
export enum CountryCode {
  KR = "KR",
  VN = "VN",
  US = "US",
  CN = "CN",
  JP = "JP",
  RU = "RU",
  ES = "ES",
  UZ = "UZ",
  DE = "DE",
  AU = "AU",
  ID = "ID",
  EG = "EG",
}
