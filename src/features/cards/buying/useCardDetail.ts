// A card type's page: the card or the spec in view, the store where it would be bought, and what stands before buying.
import { computed, shallowRef, watch } from 'vue'
import {
  checkCardRange,
  COMBINATION,
  getPurchasedCount,
  getStemCellsCardId,
  type CardOffer,
  type CardSpec,
  type CardType,
  type ListedCard,
} from '@/api/cardTypes'
import { getCardStoreList, type Store } from '@/api/stores'
import type { Id } from '@/common/endpoint'
import { latest } from '@/common/latest'
import { msg } from '@/common/msg'
import { linkedStore, pageStore, settleStore, storeInfo, takeStore } from '@/features/stores/stemCells'
import { asOwnWork, onLoad, onReturn, pageRef, takeOver, usePage } from '@/platform/pages'
import { loginModel } from '@/session/login'
import { hasLogin, isRefereeId, rebrandId, SET_REBRANDID, userInfo } from '@/session/user'
import { tellQuota } from './cardFacts'

const WITHDRAWN = '抱歉，该卡种已下架'

/** A card type at the user's own price, or a customer's. Stores' staff name the upgrade that they have offered with it. */
export const readCard = (
  id: Id,
  userId = userInfo.value.id,
  upgrade: { upgradeConfigFlag: 1 } | { upgradeConfigId?: Id } = { upgradeConfigFlag: 1 },
) => getStemCellsCardId({ id, userId, shareId: rebrandId.value, ...upgrade })

export function useCardDetail(changeStore: () => void) {
  const { id = '', storeId, time, refereeId } = usePage().query
  if (time && isRefereeId(refereeId)) SET_REBRANDID(refereeId)

  /** What the list knows of the card: enough for a first look, not for buying it. */
  const listed = takeOver<ListedCard>()
  const detail = shallowRef<CardType>()
  const productCur = pageRef('spec', 0)
  const isCombination = computed(() => detail.value?.type === COMBINATION)
  const shown = computed<CardOffer | CardSpec | undefined>(
    () => (isCombination.value && detail.value?.joinCardList[productCur.value]) || detail.value,
  )

  settleStore()
  const ownStore = pageStore.use()
  const storeData = shallowRef<Partial<Store>>(storeInfo.value)
  // A choice in the picker or on the map; what the app finds by itself, maybe late, only fills the gap.
  watch(storeInfo, (store) => {
    if (!ownStore.value || ownStore.value === store.id) storeData.value = store
  })

  const start = latest()
  async function getCardDetail() {
    const isLatest = start()
    const { data } = await readCard(id)
    if (isLatest()) detail.value = data
  }
  /** A link names its store, and not every store sells the card: what is ordered waits for that. */
  let storeKnown: Promise<unknown>
  onLoad(() => (storeKnown = readAll()))
  async function readAll() {
    const before = ownStore.value
    const [, own] = await Promise.all([getCardDetail(), linkedStore(before || storeId)])
    if (own && ownStore.value === before) storeData.value = own
    if (detail.value?.salesStoreScope === 1) {
      const { data: selling } = await getCardStoreList({ cardId: id })
      if (!selling.some((store) => store.id === storeData.value.id)) storeData.value = selling[0] ?? {}
    }
    if (storeData.value !== storeInfo.value) ownStore.value = storeData.value.id ?? ''
  }
  onReturn(getCardDetail)
  watch(hasLogin, getCardDetail)

  /** Whether the page's store sells the card. If so, it becomes the current store, in which the order is made. */
  async function checkRange() {
    await asOwnWork(storeKnown)
    const store = storeData.value
    if (!store.id) return void changeStore()
    const { data } = await checkCardRange({ cardId: id, storeId: store.id })
    if (data === 0) await takeStore({ ...store, id: store.id })
    else if (data !== 1) void msg.notice(WITHDRAWN)
    else if (
      (
        await msg.showModal({
          title: '温馨提示',
          content: '抱歉，该服务门店无法销售此卡，请更换服务门店!',
          confirmText: '更换服务门店',
        })
      ).confirm
    )
      changeStore()
    return data === 0
  }

  /** Whether the user may buy what is in view. Where not, they have been told. */
  async function verify() {
    const card = shown.value!
    if (detail.value!.putawayStatus === 0) return void msg.notice(WITHDRAWN)
    if (!hasLogin.value) return void loginModel('提示')
    const bought = card.quota ? (await getPurchasedCount({ userId: userInfo.value.id ?? '', cardId: card.id })).data : 0
    if (card.quota && bought >= card.quota) return void tellQuota(card, bought)
    return checkRange()
  }

  return { listed, detail, productCur, isCombination, shown, storeData, checkRange, verify }
}
