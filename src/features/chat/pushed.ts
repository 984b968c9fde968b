// What the app's push listener hands to the chat.

/** A message or a recall in one of the user's circles, on whatever page. */
export function chatPushed(_payload: object) {}

/** At the start and after each login: drops the history that is 7 days old. */
export function clearLocalStorage() {}
