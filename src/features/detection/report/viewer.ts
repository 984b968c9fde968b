import type { InjectionKey, Ref } from 'vue'

/** Who looks at a report's photos. `camera`: the frames of a video, which goes to others whoever makes it. */
export const VIEWER: InjectionKey<Readonly<Ref<'owner' | 'other' | 'camera'>>> = Symbol('viewer')
