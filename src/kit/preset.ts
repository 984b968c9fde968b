import { h, type FunctionalComponent } from 'vue'

type Part = abstract new (...args: never) => { $props: object }
type Props<C extends Part> = InstanceType<C>['$props']
type Preset<C extends Part, Given> = new () => Omit<InstanceType<C>, '$props'> & {
  $props: Omit<Props<C>, keyof Given> & Partial<Props<C>>
}

/** A component under a second name, with some of its properties already given. */
export function preset<C extends Part, Given extends Partial<Props<C>>>(component: C, given: Given) {
  const face: FunctionalComponent = (_, { attrs, slots }) => h(component as never, { ...given, ...attrs }, slots)
  face.inheritAttrs = false
  return face as unknown as Preset<C, Given>
}
