// The `rootClass` of a message in the message centre.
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
