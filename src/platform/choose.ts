/** Lets the user pick one of some short texts; its position, or undefined when the sheet is left. */
export async function choose(choices: string[], about: { title?: string; note?: string } = {}) {
  const [{ showOverlay }, { default: Choices }] = await Promise.all([import('./overlay'), import('./Choices.vue')])
  return showOverlay<number>(Choices, { ...about, choices })
}
