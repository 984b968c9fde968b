import { Comment, type VNode } from 'vue'

// Vue says where a fault arose: in words, and in a build by number.

/** One part of the page couldn't be drawn. Vue leaves it out. */
export const inDrawing = (where: string) => /^(setup|render) function$|#runtime-[01]$/.test(where)
/** A change was begun and not brought to its end. */
export const inUpdate = (where: string) => /^component update$|#runtime-15$/.test(where)

const COMPONENT = 6

/**
 * A fault in the middle of an update leaves components that were drawn and never built, and Vue fails when it takes these
 * down: the page could neither be left nor opened anew. So arises one from a value that is watched and can't be computed.
 */
export function dropUnbuilt(node: (VNode & { dynamicChildren?: VNode[] | null }) | null | undefined) {
  if (!node) return
  if (node.component) return dropUnbuilt(node.component.subTree)
  if (node.shapeFlag & COMPONENT) Object.assign(node, { type: Comment, shapeFlag: 0, el: document.createComment('') })
  const parts = node.dynamicChildren ?? node.children
  if (Array.isArray(parts)) for (const part of parts) dropUnbuilt(part as VNode)
}
