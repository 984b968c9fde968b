// What index.html shows until the app takes over: the home page before it knows anything.
import { createSSRApp, shallowReactive } from 'vue'
import { renderToString } from 'vue/server-renderer'
import Home from './pages/tabBar/index.vue'
import type { Page } from './platform/openPages'
import PageHost from './platform/PageHost.vue'
import { tabs } from './tabs'

export function firstScreen() {
  const { route } = tabs[0]!
  const page: Page = shallowReactive({
    id: '',
    route,
    query: {},
    tab: true,
    component: Home,
    window: (Home as { page?: object }).page ?? {},
    vm: null,
    el: null,
    scrollTop: 0,
    motion: '',
    secret: undefined,
    hooks: {},
  })
  return renderToString(createSSRApp(PageHost, { page, tabs, home: `/${route}` }))
}
