export enum Gender {
  NONE = 0,
  MALE = 1,
  FEMALE = 2,
  OTHER = 3,
  ALL = 4,
}
