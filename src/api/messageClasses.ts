// The codes of the message centre and of notifications.

/** `rootClass`, from here to `STORE_SERVICE`: the list that a message stands in. */
export const OPERATION = 0
export const WORK_ORDER = 1
export const SIGNING = 2
export const TEAM = 3
export const PROJECT = 4
export const LOGISTICS = 5
export const SYSTEM = 6
export const ASSETS = 7
export const INTERACTION = 8
export const PRIVATE = 9
export const STORE_SERVICE = 10

/**
 * `secondClass`: what a message tells. Of a change of referrer `memberWantsToLeave`, `memberWantsToJoin` and `memberJoined` go to the
 * superiors, the others to whoever applied for it.
 */
export const NEWS = {
  workOrderAnswered: 1001,

  signed: 2001,
  signingFailed: 2002,

  newCustomer: 3001,
  customerRose: 3002,
  ownGrade: 3004,

  atOldSuperior: 3005,
  atNewSuperior: 3006,
  inFinalReview: 3008,
  referrerChanged: 3009,
  refusedByPlatform: 3010,
  refusedBySuperior: 3016,
  memberWantsToLeave: 3007,
  memberWantsToJoin: 3011,
  memberJoined: 3012,

  proposalStep: 4001,
  projectReported: 4004,

  shipped: 5001,
  received: 5002,
  refunded: 5004,

  postRefused: 6001,
  commentBanned: 6003,
  farm: 6009,
  gradeRose: 6011,
  upgradeOffer: 10016,
  memberDay: 10020,

  orderEarnings: 7001,
  storeEarnings: 7002,
  land: 7005,
  withdrawn: 7007,
  withdrawalFailed: 7008,
  storedValueCame: 7009,
  couponCame: 7011,

  replied: 8001,
  liked: 8002,

  booked: 10005,
  bookingEnded: 10006,
  cardOrder: 10007,
  cardOrOrder: 10008,
  card: 10009,
  packageActivated: 10010,
  treatment: 10011,
  ownVisit: 10012,
  newBooking: 10013,
  /** A tap opens nothing. */
  silent: 10014,
  deviceRunOver: 10015,
  /** To the staff of its store. */
  customersVisit: 10033,
  cardInStore: 10038,
  storeOrder: 10045,
} as const

const kinds = (...codes: number[]) => codes
/** Kinds of news that are handled alike, those without a name of their own among them. */
export const NEWS_OF = {
  ownReferrerChange: kinds(
    NEWS.atOldSuperior,
    NEWS.atNewSuperior,
    NEWS.inFinalReview,
    NEWS.referrerChanged,
    NEWS.refusedByPlatform,
    NEWS.refusedBySuperior,
  ),
  membersReferrerChange: kinds(
    NEWS.memberWantsToLeave,
    NEWS.memberWantsToJoin,
    NEWS.memberJoined,
    3013,
    3014,
    3015,
    3017,
  ),
  /** Told in a line, without the goods. */
  orderInShort: kinds(NEWS.refunded, 5005, 5006),
  violation: kinds(NEWS.commentBanned, 6005),
  grade: kinds(NEWS.gradeRose, 6012),
  upgradeOffer: kinds(NEWS.upgradeOffer, 10017, 10018, 10019),
  shopEvent: kinds(NEWS.memberDay, 10021, 10022, 10023, 10024, 10025),
  leadsNowhere: kinds(NEWS.postRefused, NEWS.commentBanned, NEWS.farm, 6010, 10026, 10027, 10028, 10029, 10030, 10031),
  withdrawal: kinds(NEWS.withdrawn, NEWS.withdrawalFailed),
  storedValue: kinds(NEWS.storedValueCame, 7010),
  appointment: kinds(NEWS.booked, NEWS.bookingEnded, 10035, 10039),
  customersVisit: kinds(NEWS.customersVisit, 10034, 10036, 10041),
  /** The appointment stands in `jsonContent`. */
  storeVisit: kinds(10040, 10042),
  paidCardOrder: kinds(10043, 10044),
}

/** `origin` of a notice: where it comes from. Any other stands for a brand. */
export const NOTICE_FROM = { circle: 0, community: 1, communityPost: 2, farm: 99 } as const
/** `quilloOrigin` of a notice from the testing community. */
export const COMMUNITY_PART = { proposal: 0, project: 1, post: 2 } as const

/** `redirectType` of a notification: the page that a tap opens. */
export const PUSH_TO = {
  clinicVisit: 0,
  storeVisit: 1,
  floraVisit: 5,
  order: 6,
  ownReferrerChange: 10,
  membersReferrerChange: 11,
  treatment: 12,
  cardOrder: 13,
  card: 14,
  chat: 15,
  bookingManagement: 18,
  upgradeOffer: 20,
  home: 21,
  ownCard: 22,
  notice: 24,
  storeOrder: 25,
  customersVisit: 99,
} as const
/** `redirectType` of the appointment that a message is about. */
export const VISIT_TO = { clinic: 0, oxygen: 1, flora: 5, graphene: 6, beauty: 12 } as const
