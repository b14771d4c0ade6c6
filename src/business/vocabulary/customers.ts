export interface BusinessCustomer {
  user?: { id: string; name?: string };
  customer_type?: CustomerType;
}

export enum CustomerType {
  NORMAL = "NORMAL",
  LOYAL = "LOYAL",
  RESTRICTED = "RESTRICTED",
}

/** The owner's customer lists. RANK is for loyal customers, BOOM for those who did not appear for a booking. */
export enum CustomerScreenType {
  NORMAL = "NORMAL",
  BOOM = "BOOM",
  RANK = "RANK",
  RESTRICTED = "RESTRICTED",
}

/** The counters are orders, bookings, paid, not paid, cancelled and no-shows. "-" means descending order. */
export enum CustomerSortKey {
  CUSTOMER_NAME = "customer_name",
  COUNT_O = "count_o",
  COUNT_B = "count_b",
  COUNT_P = "count_p",
  COUNT_NP = "count_np",
  COUNT_C = "count_c",
  COUNT_N = "count_n",
  RANK = "rank",
  PHONE = "phone",
  MONEY = "money",
  CUSTOMER_DESC = "-customer_name",
  COUNT_O_DESC = "-count_o",
  COUNT_B_DESC = "-count_b",
  COUNT_P_DESC = "-count_p",
  COUNT_NP_DESC = "-count_np",
  COUNT_C_DESC = "-count_c",
  COUNT_N_DESC = "-count_n",
  RANK_DESC = "-rank",
  MONEY_DESC = "-money",
}

export enum CustomerRank {
  VVIP = "VVIP",
  VIP = "VIP",
  GOLD = "GOLD",
  SILVER = "SILVER",
  GENERAL = "GENERAL",
  ANONYMOUS = "ANONYMOUS",
}

export enum CustomerStatus {
  NORMAL = "NORMAL",
  RESTRICTED = "RESTRICTED",
  BOOM = "BOOM",
}

export enum RankRuleBasis {
  BY_MONEY = "by_money",
  BY_COUNT = "by_count",
}
