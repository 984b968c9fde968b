export const OLDEST = 130

/** Whether that many years can be somebody's age. */
export const isAge = (years: number | string) => /^\d+$/.test(String(years)) && Number(years) <= OLDEST
