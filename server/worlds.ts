import { World } from './world'

// Outlives a reload of the answers, so that a developer stays logged in while the app's calls change.
const worlds = new Map<string, World>()

export function worldNamed(name: string) {
  let world = worlds.get(name)
  if (!world) worlds.set(name, (world = new World(name)))
  return world
}

export const forgetWorld = (name: string) => worlds.delete(name)

export function newWorld(name: string) {
  forgetWorld(name)
  return worldNamed(name)
}
