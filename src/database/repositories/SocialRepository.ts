import * as people from "./people";

const socialRepository = { ...people };

/** The writer of users and profiles. */
export type SocialRepository = typeof socialRepository;

export const getSocialRepository = (): SocialRepository => socialRepository;
