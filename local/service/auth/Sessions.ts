import { randomUUID } from "node:crypto";

export interface Session {
  userId: string;
  deviceId: string;
  awaitsApproval: boolean;
  /** Oldest first. */
  refreshTokens: string[];
}

interface AccessToken {
  session: Session;
  issuedWith: string;
  expired: boolean;
}

const TOKEN_LIFE_MS = 24 * 60 * 60 * 1000;

/** Who is signed in on which device. Tokens never expire by themselves; a test can expire them. */
export class Sessions {
  private readonly sessions = new Set<Session>();
  private readonly accessTokens = new Map<string, AccessToken>();

  begin(userId: string, deviceId: string, awaitsApproval = false) {
    const session: Session = { userId, deviceId, awaitsApproval, refreshTokens: [] };
    this.sessions.add(session);
    return this.issue(session);
  }

  end(session: Session) {
    this.sessions.delete(session);
    for (const [token, entry] of this.accessTokens) if (entry.session === session) this.accessTokens.delete(token);
  }

  /** Returns the user's sessions, or everybody's without a user id. */
  of(userId?: string): Session[] {
    return [...this.sessions].filter((session) => userId === undefined || session.userId === userId);
  }

  /** The session of an access token, expired or not. */
  find(token: string): Session | undefined {
    return this.accessTokens.get(token)?.session;
  }

  /** A refresh token ends when its successor's access token is first used, so a lost answer signs nobody out. */
  authorize(token: string): Session | undefined {
    const entry = this.accessTokens.get(token);
    if (!entry || entry.expired) return undefined;
    const { refreshTokens } = entry.session;
    refreshTokens.splice(0, Math.max(0, refreshTokens.indexOf(entry.issuedWith)));
    return entry.session;
  }

  renew(refreshToken: string) {
    const session = this.of().find((each) => each.refreshTokens.includes(refreshToken));
    return session && this.issue(session);
  }

  isBeyondRenewal(token: string): boolean {
    const entry = this.accessTokens.get(token);
    return !entry || (entry.expired && entry.session.refreshTokens.length === 0);
  }

  expireAccessTokens(userId?: string) {
    const sessions = this.of(userId);
    for (const entry of this.accessTokens.values()) if (sessions.includes(entry.session)) entry.expired = true;
  }

  refuseRefreshTokens(userId?: string) {
    for (const session of this.of(userId)) session.refreshTokens = [];
  }

  private issue(session: Session) {
    const token = `access-${randomUUID()}`;
    const refreshToken = `refresh-${randomUUID()}`;
    this.accessTokens.set(token, { session, issuedWith: refreshToken, expired: false });
    session.refreshTokens.push(refreshToken);
    return {
      token,
      refresh_token: refreshToken,
      expired_at: new Date(Date.now() + TOKEN_LIFE_MS).toISOString(),
      uid: session.userId,
    };
  }
}
