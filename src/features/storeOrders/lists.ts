// The lists that several hubs show. Each one's code comes when its tab is first chosen.
import { defineAsyncComponent } from 'vue'

export const CardOrderList = defineAsyncComponent(() => import('@/features/cards/orders/CardOrderList.vue'))
export const DeviceOrderList = defineAsyncComponent(() => import('@/features/devices/DeviceOrderList.vue'))
export const StoreEquipment = defineAsyncComponent(() => import('@/features/devices/StoreEquipment.vue'))
export const StaffOrderList = defineAsyncComponent(() => import('@/features/storeShop/orders/StaffOrderList.vue'))
export const StaffVisitList = defineAsyncComponent(() => import('@/features/staffLists/StaffVisitList.vue'))
