const ASKED_FOR: Record<string, string> = { ACCESS_FINE_LOCATION: 'geolocation', RECORD_AUDIO: 'microphone' }

/**
 * 1 when the app may use something, 0 when the user has forbidden it. The phone asks by itself at the first use;
 * pictures, the camera and calls go through its own windows and are always free.
 */
export async function accredit(name: string): Promise<0 | 1> {
  const asked = ASKED_FOR[name]
  if (!asked) return 1
  const found = await navigator.permissions?.query({ name: asked as PermissionName }).catch(() => undefined)
  return found?.state === 'denied' ? 0 : 1
}
