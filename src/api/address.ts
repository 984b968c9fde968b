import { endpoint, type Decimal, type Id, type Page } from '@/common/endpoint'

/** `isInternal`, whatever its name says. */
export const LIES = { inland: 0, abroad: 1 } as const

export interface Address {
  id: Id
  userId: Id
  name: string
  /** Dialling code and number, joined by "-". */
  mobile: string
  /** `LIES`. The app changes those with 1, but makes none. */
  isInternal: number
  province: string
  city: string
  area: string
  country: string
  address: string
  isDefault: number
  countryCode: string
  postcode: string
  /** The second address, at home, that an address abroad carries. */
  userAddress:
    | (Pick<Address, 'id' | 'userId' | 'name' | 'mobile' | 'province' | 'city' | 'area' | 'address'> & {
        postcode?: string
      })
    | null
}
/** `proxyUserId`: the customer for whom somebody else keeps the address. */
export type NewAddress = Partial<Omit<Address, 'userAddress' | 'postcode'>> & {
  userAddress?: Partial<Omit<NonNullable<Address['userAddress']>, 'postcode'>>
  proxyUserId?: Id
}

/** Where an order is sent. */
export interface Receiver {
  isInternal: number
  receiverProvince: string
  receiverCity: string
  receiverArea: string
  receiverAddress: string
  receiverName: string
  receiverMobile: string
}

export interface OrderAddressInfo {
  allowUpdateNumber: number
  alreadyUpdateNumber: number
  /** With `status` 0, or `subStatus` 20 or 30, a new address holds at once. Else the user reads that the shop will look at it. */
  orders: Omit<Receiver, 'isInternal'> & { status: number; subStatus: number }
  /** With a `reason` where goods are sent later than usual. */
  optionalUserAddressVOList: (Address & { reason?: string; areaName?: string })[]
  /** To which the freight would differ. */
  noOptionalUserAddressVOList: Address[]
}

type Side = 'before' | 'after'
type ReceiverField = 'Province' | 'City' | 'Area' | 'Address' | 'Name' | 'Mobile'
/** A change of an order's address: `status` 0 in review, 1 done, 2 refused. */
export type AddressChange = Record<`${Side}ModifyReceiver${ReceiverField}`, string> & {
  id: Id
  status: number
  /** `MALL_ORDER` of `orders`. After a refusal another address can be asked for in 0 and 1 alone. */
  orderStatus: number
  reason: string
  createTime: string
  dealTime: string
}

export interface PastedAddress {
  name: string
  phone: string
  province: string
  city: string
  county: string
  address: string
}

/** One goods line whose freight is asked for. */
export interface FreightGoods {
  goodsId: Id
  name: string
  price: Decimal
  count: number
  weight?: Decimal
  deliverWeight?: Decimal
  packageBoxWeight?: Decimal
  ifDeliverAlone?: number
  packageLimit?: number
  ifInsurance?: number
  specifyExpress?: string
  expressFeeTemplateId?: Id
  brandsId?: Id
  presellOn: number
  /** 1: engraved. */
  isLettering?: number
  deliverVolume?: Decimal
  deliveryType?: number
  skuCode: string
}

export interface Freight {
  brandsId: Id
  goodsId: Id
  skuList: string[]
  /** For all that `skuList` names together: the app adds up the records. */
  freights: string
  originalFreight: string
  presellOn: number
  /** 1: of engraved goods. */
  isLettering: number
}

export const fetchAddressList = endpoint<
  {
    /** The user's id, not an address's. */
    id?: Id
    page: number
    limit: number
  },
  Page<Address>
>('GET /user/v2/address/page')
export const adressQuery = endpoint<
  { page: number; limit: number },
  Page<Pick<Address, 'id' | 'name' | 'mobile' | 'province' | 'city' | 'area' | 'address' | 'postcode' | 'isDefault'>>
>('GET /user/address/page')
export const addressQueryAddress = endpoint<{ content: string; page: number; limit: number }, Page<Address>>(
  'GET /user/v2/address/queryAddress',
)
/** Nothing for one that has been deleted. */
export const readAddress = endpoint<{ id: Id }, Address | null>('GET /user/v2/address/:id')
/** Answers the new address's id. */
export const addAddress = endpoint<NewAddress, Id>('POST /user/v2/address')
export const changeAddress = endpoint<NewAddress & { id: Id }, void>('PUT /user/v2/address')
export const removeAddress = endpoint<{ id: Id }, void>('DELETE /user/v2/address/:id')
export const resolution = endpoint<{ address: string }, PastedAddress>('GET /user/address/resolution')

/** Only for the buyer: whoever has ordered for him could send himself what he has paid for. */
export const updateOrderAddress = endpoint<{ orderId: Id; addressId: Id }, Receiver>(
  'GET /mall/order/updateOrderAddress/:orderId/:addressId',
  { changes: true, quiet: true },
)
export const updateOrderAddressInfo = endpoint<{ orderId: Id }, OrderAddressInfo>(
  'GET /mall/order/updateOrderAddressInfo/:orderId',
)
export const getModifyRecord = endpoint<{ orderId: Id }, AddressChange>('GET /mall/order/getModifyRecord/:orderId')

/**
 * What it costs to send these goods.
 *
 * `productArr` is URL-encoded JSON text, a list of `FreightGoods`. An agent asks for his customer, whom the call doesn't name: for
 * this quote alone go by each `price` there, but for goods of the points mall, which count with their full price in money. What an
 * order's freight is you reckon yourself, from your own prices, and with the full price for such goods, too.
 */
export const getFreight = endpoint<{ addressId: Id; productArr: string; deliveryWay?: number }, Freight[]>(
  'POST /order/V2021/v2/freight',
  { changes: false },
)
