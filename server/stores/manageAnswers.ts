import * as api from '@/api/storeManage'
import { answer } from '../answer'
import { staffStoreOf } from './stores'

answer(api.storeInfo, (_, world) => {
  const store = staffStoreOf(world, world.user)
  if (!store) return null
  // The first who works there stands for the store's own account.
  const account = world.users.find((user) => staffStoreOf(world, user) === store)!
  return { storeInfo: { id: store.id, appUserId: account.id, name: store.name, storePic: store.storePic } }
})
