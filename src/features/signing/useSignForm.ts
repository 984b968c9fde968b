// The sign form's five pages: the account, three steps to fill in, and a last look.
import { computed, shallowRef, toRef, watch } from 'vue'
import { checkUserid, gradeList, signInfo, signSave, upGradePayMode, type SignType, type SignWays } from '@/api/signing'
import { GRADE } from '@/api/user'
import type { Id } from '@/common/endpoint'
import { isWrong, msg } from '@/common/msg'
import { pageUrl } from '@/common/pageUrl'
import { splitPhone } from '@/common/phone'
import { isFailure } from '@/common/request'
import { draftOf, dropDraft, keepDraft, useDraft } from '@/kit/edit/useDraft'
import { uploadProblem } from '@/kit/upload/uploads'
import { nav, onBackPress, onLoad, pageRef, scrollTo, useHold, usePage } from '@/platform/pages'
import { catchSecondTap } from '@/platform/secondTap'
import { sendOnce } from '@/session/sendOnce'
import { userInfo } from '@/session/user'
import { signingRefusal } from './doors'
import { basicProblem, emptyForm, entriesOf, furtherProblem, signRequest, upgradeProblem, type Entries } from './rules'

/** Never written to the phone. */
const SECRET = ['idCard', 'payAccount'] as const
/**
 * The numbers are also the indexes into PROBLEMS, and goOn and goBack move by one, so their order
 * is the order of the form.
 */
export const PAGE = { account: 0, basic: 1, upgrade: 2, further: 3, review: 4 } as const
/**
 * One check for each page that is filled in. The account is left to checkAccount, and the review
 * page submits, so it has no entry. On the upgrade page a problem with the uploads is told before
 * one with the fields.
 */
const PROBLEMS = [undefined, basicProblem, (form: Entries) => uploadProblem() || upgradeProblem(form), furtherProblem]

export function useSignForm() {
  const { signId, prePage = '', ...query } = usePage().query
  const form = pageRef('sign form', emptyForm(), SECRET).value
  // Signing again is kept by its record, a first signing by its brand. With signId 12 and signer 7
  // the names are "signing again 12 7" and "signing again 12 7 unsaved".
  const draft = signId ? `signing again ${signId}` : `signing ${query.brandId}`
  /** Each signer has one; `unsaved`: what he hasn't decided on yet is there for whoever was called away. */
  const draftName = (signer = form.signUserId) => `${draft} ${signer}`
  const unsaved = (signer = form.signUserId) => `${draftName(signer)} unsaved`
  // Unsaved entries win over the saved draft, and the shared draft counts only if it names this
  // signer. Undefined when there is none, which adds nothing where it is spread.
  const written = (signer: string) => {
    // An older app has kept one for all of them.
    const former = draftOf<Entries>(draft)
    return (
      draftOf<Entries>(unsaved(signer)) ??
      draftOf<Entries>(draftName(signer)) ??
      (former?.signUserId === signer ? former : undefined)
    )
  }
  const offer = shallowRef<SignWays & { brandId: Id; type: SignType }>()
  const pageIndex = pageRef<number>('page', PAGE.account)
  // What isn't stored is asked for again, and the first of it stands there.
  if (pageIndex.value !== PAGE.account) {
    pageIndex.value = PAGE.basic
    // The draft's name comes from the signer in the form, so this needs the form to hold one
    // already. Without a draft nothing changes.
    Object.assign(form, draftOf<Entries>(unsaved()))
  }
  // On the account page the form is filled from records and drafts before a signer is confirmed,
  // so nothing is kept there.
  watch(form, () => pageIndex.value !== PAGE.account && keepDraft(unsaved(), form, SECRET))
  const signer = useDraft(`${draft} for`, { id: '' })
  const typedId = toRef(signer.form, 'id')

  onLoad(async () => {
    const record = signId ? (await signInfo({ signId })).data : undefined
    const brandId = record?.brandId ?? query.brandId
    if (!brandId) return nav.replace('/pages/cleanser/signed/mySigned')
    const [{ data: types }, { data: ways }] = await Promise.all([gradeList({ brandId }), upGradePayMode({ brandId })])
    // Ids from the address are text while those of the list may be numbers, hence the comparison
    // as strings.
    const type = types.find(({ id }) => String(id) === String(record?.signType ?? query.id))
    // The load ends here with offer still unset, so request stays undefined and goBack leaves
    // without asking about a draft.
    if (!type) throw { msg: '该签约类型已下线', told: true }
    // A draft may be for another signer than the record: nothing of it comes between.
    const own = record && entriesOf(record)
    // On a later page the form has its entries back already and must not be overwritten. Otherwise
    // what was written for the typed account comes first, then the record with its own signer's
    // draft laid over it, then an empty form.
    if (pageIndex.value === PAGE.account)
      Object.assign(form, emptyForm(), written(typedId.value) ?? (own && { ...own, ...written(own.signUserId) }))
    // Only an empty field is filled in, so an account typed earlier stays.
    typedId.value ||= form.signUserId
    offer.value = { ...ways, brandId, type }
  })

  // Also true until the offer has loaded, since undefined equals neither value.
  const withDistrict = computed(() => offer.value?.isAgentDistrict !== 1 && offer.value?.type.grade !== GRADE.member)
  const request = computed(
    () =>
      offer.value &&
      signRequest(
        form,
        { brandId: offer.value.brandId, signType: offer.value.type.id, submitUserId: userInfo.value.id ?? '' },
        withDistrict.value,
      ),
  )

  function show(page: number) {
    pageIndex.value = page
    scrollTo(0)
    catchSecondTap()
  }

  async function checkAccount() {
    if (!typedId.value) return msg.toast('请输入签约人账号 ID')
    const {
      brandId,
      type: { grade, vipGrade },
    } = offer.value!
    // Only grade 2 sends a vipGrade of its own, or 0 if the type has none. Grade 2 with null sends
    // 0, while grade 3 sends -1 whatever its vipGrade.
    const reply = await checkUserid({
      userId: typedId.value,
      grade,
      vipGrade: grade === 2 ? (vipGrade ?? 0) : -1,
      brandId,
    }).catch(signingRefusal)
    if (isFailure(reply)) return msg.notice(reply.msg, { title: '提示', confirmText: '知道了' })
    const { id, phone: account, realName } = reply.data
    // What was written down for this signer stays; somebody else's identity and payment don't.
    if (String(id) !== form.signUserId) {
      const { phone, countryCode } = splitPhone(account)
      // Later sources win: the empty form clears the previous signer's entries, the account fills
      // in name and phone, and this signer's own draft goes over both.
      Object.assign(form, emptyForm(), {
        signUserId: String(id),
        phone,
        countryCode1: countryCode,
        realName: realName ?? '',
        ...written(String(id)),
      })
    }
    show(PAGE.basic)
  }

  const hold = useHold()
  const once = sendOnce('signing', { list: { name: '我的签约', url: '/pages/cleanser/signed/mySigned' } })
  async function submit() {
    // Taken once, so that the guard against sending twice and the request itself work on the same
    // value. The offer must have loaded by now.
    const sent = request.value!
    try {
      await once(sent, () => signSave(sent))
    } catch (failure) {
      // Speaks up only for a failure that has no message and hasn't been told. It is thrown on in
      // any case, so leadOn doesn't run and the drafts survive.
      if (isFailure(failure) && !failure.msg && !failure.told) msg.toast('上传失败')
      throw failure
    }
    await leadOn()
  }
  function leadOn() {
    const { brandId, type } = offer.value!
    // The shared draft may belong to another signer, whose entries must outlast this one's
    // success.
    if (draftOf<Entries>(draft)?.signUserId === form.signUserId) dropDraft(draft)
    for (const name of [draftName(), unsaved()]) dropDraft(name)
    signer.forget()
    return nav.replace(
      pageUrl('cleanser/signed/succeed', {
        gradeName: type.gradeName,
        brandsName: type.brandName,
        brandsId: brandId,
        prePage,
      }),
    )
  }

  function goOn() {
    if (pageIndex.value === PAGE.account) return checkAccount()
    if (pageIndex.value === PAGE.review) return submit()
    // Both pages without a check have returned above, so there is an entry for whichever page gets
    // here.
    if (!isWrong(PROBLEMS[pageIndex.value]!(form))) show(pageIndex.value + 1)
  }

  async function goBack() {
    if (hold.lasts()) return
    if (pageIndex.value > PAGE.basic) return show(pageIndex.value - 1)
    if (pageIndex.value === PAGE.basic && offer.value) {
      const question = { content: '内容未保存，是否保存草稿？', confirmText: '保存', isChoice: true }
      const { confirm, cancel } = await msg.showModal(question)
      // The question was closed without an answer: he stays on the page and the unsaved entries
      // are kept.
      if (!confirm && !cancel) return
      if (confirm) {
        keepDraft(draftName(), form, SECRET)
        msg.toast('保存！')
      }
      // Goes after either answer, because written looks here first and would bring back what he
      // chose not to save.
      dropDraft(unsaved())
    }
    await nav.back()
  }
  // The answer is due at once while goBack may wait for a question, so it isn't awaited. True
  // keeps the platform from leaving by itself.
  onBackPress(() => {
    if (pageIndex.value === PAGE.account) return false
    void goBack()
    return true
  })

  return { form, offer, pageIndex, typedId, withDistrict, request, show, goOn, goBack }
}
