// A new customer's trials: what they cost, and the way from one to its booking.
import { computed, shallowRef } from 'vue'
import { newCustomerSearch, newCustomerSure, type Experience, type Experiences } from '@/api/enrolment'
import type { Id } from '@/common/endpoint'
import { plain } from '@/common/money'
import { pageUrl } from '@/common/pageUrl'
import { leadsTo, nav } from '@/platform/pages'
import { userInfo } from '@/session/user'

export const regularPrice = ({ minPrice, maxPrice }: Experience) =>
  `原价 ¥${plain(minPrice)}${Number(minPrice) === Number(maxPrice) ? '' : `~¥${plain(maxPrice)}`}`

export const anyOpen = (offer: Experiences | null | undefined) =>
  !!offer?.customerExperienceList?.some(({ canExperienceFlag }) => canExperienceFlag)

/** The store's trials as they stand for one person. `offer` is null where the store has none. */
export function useExperiences(storeId: Id) {
  const offer = shallowRef<Experiences | null>()
  leadsTo('/pages/stemCellsCloud/selectTime')

  async function load(userId: Id = '') {
    offer.value = (await newCustomerSearch({ storeId, userId })).data ?? null
  }

  /** For the user, or by the staff for their customer. */
  async function start({ cardId }: Experience, customerId?: Id) {
    const { data } = await newCustomerSure({
      cardId,
      storeId,
      shareType: 0,
      shareId: customerId ?? userInfo.value.id ?? '',
      type: customerId ? 1 : 0,
      belongUserId: customerId,
      totalMoney: 0,
      cardOriginalMoney: 0,
      cardDiscountMoney: 0,
      mainAmount: 1,
      isBuyExt: 0,
      experienceCardType: 1,
    })
    await nav.push(
      pageUrl('stemCellsCloud/selectTime', {
        customerId,
        cardId: data.userCardId,
        serviceId: data.id,
        newCustomers: 1,
      }),
    )
  }

  return { offer, isOpen: computed(() => anyOpen(offer.value)), load, start }
}
