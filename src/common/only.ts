/** The only one there is, which needs no choosing. Among several, somebody must choose. */
export const only = <T>(list: readonly T[]) => (list.length === 1 ? list[0] : undefined)
