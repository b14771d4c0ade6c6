import type { CurrencyCode } from "@/formats/currencies";

export interface Benefit {
  id?: string;
  name?: string;
  /** If true, it can be used `limit_count` times per `duration`. */
  is_limited?: boolean;
  limit_count?: number;
  duration?: BenefitLimitPeriod;
}

/** A benefit for the people with a certain role at a business. */
export interface RoleBenefit {
  benefit?: Benefit;
  amount?: number;
  currency?: CurrencyCode;
}

export enum BenefitLimitPeriod {
  EVERY_DAY = "every_day",
  EVERY_MONTH = "every_month",
  EVERY_YEAR = "every_year",
  UNLIMITED = "unlimited",
}

export enum BenefitKind {
  BENEFIT = "BENEFIT",
  ROLE = "ROLE",
}

export enum BenefitTarget {
  MEMBER = "member",
  BENEFIT = "benefit",
}

export enum BenefitOwner {
  BENEFIT = "benefit",
  FRANCHISE = "FRANCHISE",
}

export enum BenefitAmenity {
  FREE_WATER = "free_water",
  FREE_DELIVERY = "free_delivery",
  CHILD_GARDEN = "children_garden",
  POINTS_100_BONUS = "point_100_bonus",
  PRIVATE_ROOM = "private_room",
  FREE_FOR_1Y_CHILD = "free_1_year_old_child",
  FREE_FOR_CANCEL = "free_for_cancel",
  FREE_WATER_SILK = "free_water_silk",
  FREE_DRINK = "free_drink",
  FREE_SNACK = "free_snack",
}
