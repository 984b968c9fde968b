import type { Tab } from './platform/tabBar'

/** The bar at the bottom. The cart keeps position 3: its badge counts the goods in it. */
export const tabs: readonly Tab[] = [
  {
    route: 'pages/tabBar/index',
    text: '首页',
    icon: 'M4 11l8-7 8 7M6 9.5V20h4.5v-5.5h3V20H18V9.5',
    iconOn:
      'M11.3 3.4a1 1 0 0 1 1.4 0l8 7a.9.9 0 0 1-.6 1.6H19v7.5a1 1 0 0 1-1 1h-3.6V15H9.6v5.5H6a1 1 0 0 1-1-1V12H3.900a.9.9 0 0 1-.6-1.600z',
  },
  {
    route: 'pages/tabBar/mall',
    text: '商城',
    icon: 'M5 9v10.500h14V9M3.500 9l1.500-5h14l1.500 5a2.900 2.900 0 0 1-5.600 0 2.900 2.900 0 0 1-5.800 0 2.900 2.900 0 0 1-5.600 0M10 19.500V14h4v5.500',
    iconOn:
      'M4.300 3.500h15.400L21.500 9a3.200 3.200 0 0 1-2 3.200V20a.8.8 0 0 1-.8.8H14.500V15h-5v5.800H5.300a.8.8 0 0 1-.8-.8v-7.800A3.200 3.200 0 0 1 2.500 9z',
  },
  {
    route: 'pages/tabBar/entry',
    text: '品牌',
    icon: 'M12 3.500l2.600 5.300 5.900.9-4.300 4.100 1 5.900-5.200-2.800-5.200 2.800 1-5.900L3.500 9.700l5.900-.9z',
    iconOn:
      'M12 2.800l2.900 5.700 6.400.9-4.700 4.500 1.100 6.300L12 17.200l-5.700 3 1.100-6.300L2.700 9.400l6.400-.9z',
  },
  {
    route: 'pages/cart/tabcart',
    text: '购物车',
    icon: 'M3 4h2.500l2.400 11.500h9.800L20 7.500H6.200M9 19.500v.01M17 19.500v.01',
    iconOn:
      'M2.500 3.100h3.700l.7 3.400h13.600a.8.8 0 0 1 .8 1l-2.100 8.100a1 1 0 0 1-1 .8H7.300L4.800 4.900H2.500zM9 17.800a1.800 1.800 0 1 1 0 3.600 1.800 1.800 0 0 1 0-3.600M17 17.800a1.800 1.800 0 1 1 0 3.600 1.800 1.800 0 0 1 0-3.600',
  },
  {
    route: 'pages/tabBar/my',
    text: '我的',
    icon: 'M12 4a4 4 0 1 1 0 8 4 4 0 0 1 0-8M4.500 20c.6-3.700 3.700-5.500 7.500-5.500s6.900 1.800 7.500 5.500',
    iconOn:
      'M12 3.200a4.800 4.800 0 1 1 0 9.600 4.800 4.800 0 0 1 0-9.600M3.700 19.700c.6-4 4.200-6 8.300-6s7.700 2 8.300 6a.9.9 0 0 1-.9 1.100H4.600a.9.9 0 0 1-.9-1.100',
  },
]
/** Tabs that stay alive without a place in the bar. */
export const tabRoutes = [
  ...tabs.map((tab) => tab.route),
  'pages/tabBar/cart',
  'pages/tabBar/land',
  'pages/stemCells/serviceEntry',
]
