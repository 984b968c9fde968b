// @vitest-environment happy-dom
import { expect, test } from 'vitest'
import { focusInto } from './focus'
import { noteTaps } from './secondTap'

test('a sheet gives the focus to the button that was tapped, though Safari had given it none', () => {
  document.body.innerHTML = '<button>规格</button><div tabindex="-1"></div>'
  const [button, box] = document.body.children as unknown as [HTMLElement, HTMLElement]
  noteTaps()
  button.click()
  // The click has moved no focus, so the body has it; as the body contains the button, focusInto()
  // remembers the button instead.
  expect(document.activeElement).toBe(document.body)
  const giveBack = focusInto(box)
  // giveBack() acts only while the focus is inside the box, and focusInto() would move it there
  // only after a paint.
  box.focus()
  giveBack()
  expect(document.activeElement).toBe(button)
})
