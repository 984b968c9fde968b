/** Where this page comes from, without a trailing "/"; empty outside a browser. */
export const pageOrigin = globalThis.location?.origin ?? ''
