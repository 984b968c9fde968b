/** "6222 0211 2345 6789" → "**** **** **** 6789"; what is too short for a card's number stays as it is. */
export const maskCard = (number: string) => number.replace(/\s/g, '').replace(/\d{5,}(\d{4})$/, '**** **** **** $1')
