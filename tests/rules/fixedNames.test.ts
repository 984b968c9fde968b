// @vitest-environment happy-dom
import { expect, test } from 'vitest'

/** What other teams call by these names, as they stand, slips and all. Every other name of a function or value is ours. */
const FIXED: Record<string, string> = {
  'common/cache': 'cacheItem latestVersionItem calcTimeOut',
  'common/dates':
    'timeStamp dateTime timeFormat transTime differenceTime differenceTimeDetail differenceTimePoppetTest',
  'common/formChecker': 'formChecker',
  'common/format': 'setNumFormat numMoreThousand switchNums firstMoney secondMoney',
  'common/imageList': 'imageList',
  'common/levels': 'getlevel userLevelsSwitch membershipLevel',
  'common/money': 'add sub mul div fixed',
  'common/msg': 'msg',
  'common/names': 'orlCommon',
  'common/phone': 'hidePhone dealPhone',
  'common/place': 'mapLocateInformation isMapHave',
  'common/project': 'orlData velmoraName haldenName _initPay dealBrandsId companyName',
  'common/richText': 'dealRichText',
  'common/storage': 'storage',
  'common/upload': 'chooseImage uploadImgRequest',
  'common/util': 'getHost getObjType deepClone mergeGoods preventRepeat immediateThrottle',
  'features/address/address': 'addressList addressCur GET_ADDRESS_CUR getAddress',
  'features/cart/guestCart': 'cart doCart removeByChecked getCart',
  'features/cart/quickPurchase': 'cartMessage showPop GET_CARTMESSAGE SET_SHOWPOP',
  'features/cart/chosenCustomer': 'brandsId customer defaultCustomerId subUserId CUSTOMER',
  'features/chat/sending': 'sendMsg tryagin',
  'features/order/order': 'OrderCounts addOrderCounts reduceOrderCounts',
  'features/referrer/modifyReferer':
    'modifyRefererParams oldRefereeUser newRefereeUser setModifyRefererParams getReason getNewRefererUser application checkNewReferer submitNewReferer',
  'features/stores/stemCells': 'storeInfo setStoreInfo storeServiceId getAndSetDefaultStore',
  'features/stores/tabCloud':
    'serviceTab serviceTabOne serviceTabTwo changeServiceTab getConfigCell cellIntro samplingActivation',
  'features/valet/repairOrder': 'repairOrder',
  'session/common':
    'netError networkType cacheItem latestVersionItem platform version flowId requestFailedShowModalLocked organicFarmSwitch circleSwitch eyeStatus updateCache DEAL_QUILLO_fARM dealQuilloFarm',
  'session/login': 'fastLogin loginModel',
  'session/navigation': 'tofastLogin switchTo reLaunch navTo',
  'session/user':
    'userInfo access_token refresh_token expries_in stopRequestApi hasLogin showName isRebrand rebrandId shareType refereeType joinBrandId promotionId reRefereeId quilloconfig indexshowopen CLOSE_INDEXOPEN SET_REBRANDID codeLogin pswLogin otherLogin refreshToken setUserInfo logOut',
  'session/visits': 'userActionRecord',
  otherNames:
    'specialProducts getTimeFormat getCardList addCard getGartList getAddCard getOrderList GET_CART_LIST GET_COUPON_LIST GET_ORDER_LIST getlimit intervalTime isNull findArrayIndex spliceByIndex spliceById getArrDiff findStringIndex debounce fnThrottle createInterval setCartBadge checkBrowse secondMoneySH formatTime masterLevelsSwitch farmLevelsSwitch differenceTimeOne differenceTimePackage _navigation outOrderCounts isRepairOrder setisRepairOrder activityIdList updateActivity redirectTo backTo newreferee proposalnoticepopUps SET_NOTICEPOPUPS changeSeferee setNetwork SET_NET_WORK_TYPE setCacheItem setLatestVersionItem setVersion setFlowId setRequestFailedShowModalLocked GET_EYESTATUS SET_SHOWNAME SET_ISREBRAND SET_SHARETYPE SET_REFEREETYPE SET_JOIN_BRAND_ID SET_PROMOTIONID SET_ISPROMOTIONID SET_ISREFEREEID SET_QUILLOCONFIG GET_ADDRESS_LIST BRSNDS_ID DEFAULT_CUSTOMER_ID setOrderCounts setStoreServiceId changeServiceTabOne changeServiceTabTwo setRepairOrder getPlatform clearCart setCartNum allNum countryCode',
}

const files = import.meta.glob<object>([
  '/src/otherNames.ts',
  '/src/{common,session}/*.ts',
  '/src/features/{address,cart,chat,order,referrer,stores,valet}/*.ts',
  '!**/*.test.ts',
])
test.each(Object.entries(FIXED))('%s has the names that others know', async (file, names) => {
  const there = Object.keys(await files[`/src/${file}.ts`]!())
  expect(names.split(' ').filter((name) => !there.includes(name))).toEqual([])
})
