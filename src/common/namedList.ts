/** The only list in a record whose entries have names, whatever it is called: servers differ in that. */
export const namedList = <T extends { name: string }>(record?: object) =>
  Object.values<unknown>({ ...record }).find(
    (part): part is T[] => Array.isArray(part) && part.some((inner: Partial<T> | null) => inner?.name),
  ) ?? []
