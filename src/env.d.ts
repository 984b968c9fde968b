/// <reference types="vite/client" />

/** The brand of this build: "shopping", "quillo" or "halden". */
declare const __PROJECT__: string
/** True when the app is built for the local back end: only then do the providers' stand-ins exist. */
declare const __LOCAL__: boolean
declare const __SETTINGS__: Record<string, string | undefined>
