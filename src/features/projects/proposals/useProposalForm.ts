// A proposal is written in three steps; the second saves it, the third leads to its deposit.
import { computed, ref, shallowRef, toRefs, watch } from 'vue'
import { checkMobilCode, getValidateCode } from '@/api/login'
import * as api from '@/api/proposals'
import type { Id } from '@/common/endpoint'
import { isWrong, msg } from '@/common/msg'
import type { Failure } from '@/common/request'
import { splitList } from '@/common/util'
import { useMedia } from '@/features/feed/publish/media'
import { same } from '@/kit/edit/merge'
import { actAsSeen, saveChanges } from '@/kit/edit/saveChanges'
import { useDraft } from '@/kit/edit/useDraft'
import { useLater } from '@/kit/later'
import { uploadProblem } from '@/kit/upload/uploads'
import { keepQuery, nav, onLoad, pageRef, useHold, usePage } from '@/platform/pages'
import { bearRefusal } from '@/platform/refusal'
import { returnTo } from '@/platform/returnTo'
import { behind } from '@/platform/work'
import { idOf, NEWEST, sendOnce } from '@/session/sendOnce'
import { contactProblem, sampleProblem, type Contact } from './formRules'
import { depositUrl, isOffShelf, mayModify, ownProposalUrl } from './proposals'

export const STEPS = ['填写样品信息', '填写详细信息', '确认信息并支付']
/**
 * Positions in `STEPS`; `step` holds one of them.
 */
export const [SAMPLE, DETAILS, CONFIRM] = [0, 1, 2]

/**
 * Goes along both when the code is sent and when it's checked, so the two calls have to agree on
 * it.
 */
const CODE = { type: 'QUILLO_PROPOSAL_SUBMIT', countryCode: '86' } as const
const WITHDRAWN = '此套餐已下架，请返回重新选择'
const MEGABYTE = 1048576

/** The first save makes the proposal, and answers its id. */
const once = sendOnce('proposal', {
  about: ({ sampleName, detectServiceId }: api.ProposalDraft) => [sampleName, detectServiceId],
  list: { name: '我的提案', url: '/pages/quillo/mynook/myProposal' },
  records: {
    read: async () => (await api.mine_proposal_list(NEWEST)).data.records,
    // A proposal in the newest list is taken for the one sent when its name, licence number and
    // package all match.
    isSame: (sent: api.ProposalDraft, one) =>
      (['sampleName', 'sampleScNumber', 'detectServiceId'] as const).every((key) => sent[key] === one[key]),
    state: () => 'due',
    nameOf: ({ sampleName }) => sampleName,
    answer: ({ id }) => id,
  },
})

/** What the form says, each with its name. */
const SAID = {
  sampleName: '检测样品：',
  sampleBrandsId: '',
  sampleBrandsName: '检测品牌：',
  sampleScNumber: '生产许可证号：',
  sampleProduceTime: '生产日期：',
  detectServiceId: '检测套餐',
  contactName: '联系人：',
  contactPhone: '联系电话：',
  proposalReason: '提案理由',
  upload: '图片或视频',
  imageVideo: '',
}
type Said = Record<keyof typeof SAID, string>
/**
 * Makes a server record comparable with the form's `draft`: the same keys, all as strings, with
 * null and undefined as ''. The package's id is the exception, as it lies in `detectService`.
 */
const saidBy = (record: Partial<api.ProposalDraft> & Pick<api.SavedProposal, 'detectService'>) =>
  Object.fromEntries(
    Object.keys(SAID).map((key) => [
      key,
      String((key === 'detectServiceId' ? record.detectService.id : record[key as keyof Said]) ?? ''),
    ]),
  ) as Said

/**
 * The form's state is `form`, the baseline in `kept` and the closure's `id`. `draft` is what the
 * form says now, and `changed` compares it with `kept`. `id` is empty until the first save has
 * answered; from then on `write` updates instead of creating. Loading, renewing and saving all
 * move the baseline, so whoever changes one of them must keep `id` and `kept` in step.
 */
export function useProposalForm() {
  const page = usePage()
  let id: Id = page.query.id ?? ''
  // A new one gets its number on the way.
  const of = pageRef('of', id || `with ${page.query.fid}`).value
  // The phone may end the app while the code is read in another one.
  const { form, forget } = useDraft(
    `proposing ${of}`,
    {
      step: SAMPLE as number,
      urls: [] as string[],
      isVideo: false,
      kept: '',
      /** Of the package that was chosen last. */
      packageId: '' as Id,
      sample: {
        sampleName: '',
        sampleBrandsId: '',
        sampleBrandsName: '',
        sampleScNumber: '',
        sampleProduceTime: '',
      } as api.Sample,
      contactName: '',
      contactPhone: '',
      proposalReason: '',
      testcode: '',
    },
    ['testcode'],
    // The server has a new one once it has its number.
    (): boolean => (!id || id === of) && changed.value,
  )
  /** `kept`: the draft as the server has it, or as it began. */
  const { step, kept } = toRefs(form)
  const { sample } = form
  // The same object as `form`, not a copy, so what is typed into the contact goes straight into
  // the draft.
  const contact: Contact = form
  const offer = shallowRef<api.TestPackage>()
  // Only `choose` sets the offer, and never to nothing, so `chosen` is there. The remembered id
  // lets `onLoad` bring back the package chosen last.
  watch(offer, (chosen) => (form.packageId = chosen!.id))
  const media = useMedia(form, {
    to: api.uploadProposalMedia,
    picture: { bytes: 5 * MEGABYTE, tooBig: '图片不能大于5M' },
    video: { bytes: 500 * MEGABYTE, tooBig: '视频大小不能大于500M哦~' },
  })
  const agreed = ref(true)
  /** While there are some, their sheet is open. */
  const similar = shallowRef<api.SimilarProposal[]>([])
  const later = useLater()
  const saving = useHold()

  // The offer changes only after a good answer, so a failure leaves the earlier one standing. An
  // answer without data is thrown as a `Failure`, so callers meet a withdrawn package in the same
  // way as a failed request.
  const choose = async (packageId: Id) => {
    const { data } = await api.infodetails({ id: packageId })
    if (!data) throw { code: 1, msg: WITHDRAWN, status: 200, told: false } satisfies Failure
    offer.value = data
  }
  // Writes into the existing objects field by field, because `sample` and `contact` are handed out
  // and must stay the same ones. The package isn't set here; that is left to `choose`. A record
  // with a video ignores its pictures.
  function fill(record: Said) {
    for (const key of Object.keys(sample) as (keyof api.Sample)[]) sample[key] = record[key]
    for (const key of ['contactName', 'contactPhone', 'proposalReason'] as const) contact[key] = record[key]
    form.isVideo = !!record.imageVideo
    media.start(record.imageVideo ? [record.imageVideo] : splitList(record.upload))
  }
  // The files go into `imageVideo` or `upload`, never both. Until the offer is loaded, the
  // remembered package id stands in for it. The brand's id becomes a string, as `saidBy` has it,
  // so that 5 and '5' don't count as a change.
  const draft = computed((): Said => {
    const { contactName, contactPhone, proposalReason } = contact
    const files = media.items.value.join()
    return {
      ...sample,
      sampleBrandsId: String(sample.sampleBrandsId),
      detectServiceId: String(offer.value?.id ?? form.packageId),
      contactName,
      contactPhone,
      proposalReason,
      upload: form.isVideo ? '' : files,
      imageVideo: form.isVideo ? files : '',
    }
  })
  // False until there is a baseline. JSON text is compared, so the order of the keys matters too:
  // `draft` and `SAID` must list them alike, or an untouched form could look changed.
  const changed = computed((): boolean => !!kept.value && kept.value !== JSON.stringify(draft.value))

  onLoad(async (query) => {
    const saved = id ? (await api.getproposaldetail({ id })).data : undefined
    if (id && (!saved || !mayModify(saved))) return nav.replace(ownProposalUrl(id))
    // A saved proposal's own package comes before the one in the address.
    const asked = saved?.detectService.id ?? query.fid ?? ''
    // The one that he has chosen since may be withdrawn by now.
    await choose(form.packageId || asked).catch(async (failure) => {
      bearRefusal(failure)
      await choose(asked)
      step.value = SAMPLE
      msg.toast('套餐已下架，请重新选择检测套餐')
    })
    // A baseline that is already there came with a restored draft, and filling in the record would
    // overwrite what he had typed.
    if (saved && !kept.value) fill(saidBy(saved))
    // Has to come after `choose` and `fill`, so that the package and the record are part of the
    // baseline.
    kept.value ||= JSON.stringify(draft.value)
  })

  async function standing() {
    const { data } = await api.getproposaldetail({ id })
    return data && saidBy(data)
  }
  /** Brings the proposal up to date before it's saved: it may have been changed or deleted on another phone. */
  async function renew() {
    // One that was never saved has nothing on the server to compare with.
    if (!id) return true
    const ended = await saveChanges({ opened: JSON.parse(kept.value) as Said }, draft.value, {
      read: standing,
      // Without an id, `write` goes on to create the proposal instead of updating it.
      add: async () => void (id = ''),
      names: SAID,
      together: [
        ['upload', 'imageVideo'],
        ['sampleBrandsId', 'sampleBrandsName'],
        ['contactName', 'contactPhone'],
      ],
      notes: ['proposalReason'],
    })
    // The package comes first: `draft` takes its id from the offer, so the comparison below would
    // otherwise still see the old one.
    if (ended.draft.detectServiceId !== String(offer.value?.id)) await choose(ended.draft.detectServiceId)
    if (!same(ended.draft, draft.value)) fill(ended.draft)
    // The baseline becomes what was opened, not what the form says, so edits that aren't saved yet
    // still count as changed.
    kept.value = JSON.stringify(ended.opened)
    return ended.saved
  }
  let going: Promise<unknown> = Promise.resolve()
  async function save(status: number) {
    // Only the first one's answer tells which proposal it is.
    await behind(going).catch(() => {})
    // A failed earlier save doesn't stop this one; its own caller still hears of it through `own`.
    const own = write(status)
    going = own
    return own
  }
  // An id that is already known stays, whatever the update answered. With the baseline set to what
  // was said, `changed` turns false.
  function taken(saved: Id, said = draft.value) {
    id ||= saved
    forget()
    kept.value = JSON.stringify(said)
    // A reload goes on with this proposal and makes no second one.
    keepQuery(page, { id: String(id) })
  }
  async function write(status: number) {
    // `renew` comes before the draft and `id` are read, since it can change both. With an upload
    // problem it isn't reached at all.
    if (isWrong(uploadProblem()) || !(await renew())) return false
    const written = { ...draft.value, status }
    saving(true)
    const saved = await (
      id
        ? api.updateproposal({ ...written, id }).then(({ data }) => data)
        : once(written, () => idOf(api.submitproposal(written)))
    ).finally(() => saving(false))
    // An empty answer or a bare `{}` counts as a failure; nothing is taken over then, and the
    // draft stays.
    if (isWrong(saved && JSON.stringify(saved) !== '{}' ? '' : '保存失败，请重试')) return false
    taken(saved)
    return true
  }

  const withdrawn = async (text: string) => isWrong((await isOffShelf(draft.value.detectServiceId)) ? text : '')
  async function findSimilar() {
    const { data } = await api.getSimilarproposal({
      sampleScNumber: sample.sampleScNumber,
      detectServiceId: draft.value.detectServiceId,
    })
    // The proposal itself is no similar one. Ids are compared as strings, since they may come as
    // numbers or as text.
    similar.value = (data?.similarProposalList ?? []).filter((one) => String(one.id) !== String(id))
  }
  /** The deposit is for what he has just read: another phone may have chosen another sample or package. */
  async function toDeposit() {
    const { sampleName, sampleBrandsName, sampleScNumber, detectServiceId } = draft.value
    const goesOn = await actAsSeen<Partial<Said>>(
      { sampleName, sampleBrandsName, sampleScNumber, detectServiceId },
      {
        read: standing,
        async write() {
          // Not awaited, so the message can't hold up the way to the deposit.
          void api.paymentSendmessage({ orderId: id })
          await nav.replace(depositUrl(id))
        },
        names: SAID,
      },
    )
    // What he read no longer holds, so the form is brought up to date and he stays on it to read
    // again.
    if (!goesOn) await renew()
  }

  return {
    step,
    offer,
    sample,
    contact,
    media,
    agreed,
    similar,
    draft,
    changed,
    saving,
    forget,
    sendCode: () => getValidateCode({ mobile: contact.contactPhone, ...CODE }),

    async submitSample() {
      // The next step opens even when similar ones are found; their sheet then lies over it.
      if ((await withdrawn('套餐已下架，请重新选择检测套餐')) || isWrong(sampleProblem(sample))) return
      await findSimilar()
      step.value = DETAILS
    },
    async submitDetails() {
      if ((await withdrawn(WITHDRAWN)) || isWrong(contactProblem(contact))) return
      // Comes before the save, so a code that is refused with an error leaves nothing saved.
      await checkMobilCode({ mobile: contact.contactPhone, code: contact.testcode, ...CODE })
      if (await save(api.PROPOSAL.unpaid)) step.value = CONFIRM
    },
    async toPayment() {
      if ((await withdrawn(WITHDRAWN)) || isWrong(agreed.value ? '' : '请先勾选确认并同意检测协议')) return
      await findSimilar()
      // With similar ones found it stops here, and `proposeAnew` goes on to the deposit from the
      // same step.
      if (!similar.value.length) await toDeposit()
    },
    /** The similar ones are something else. */
    async proposeAnew() {
      similar.value = []
      // In the earlier steps closing the sheet is enough; only from the last one was he on his way
      // to pay.
      if (step.value === CONFIRM) await toDeposit()
    },
    updateSame() {
      similar.value = []
      step.value = SAMPLE
    },
    async sureExit() {
      // Neither the sample's nor the contact's rules are checked, so a half-filled form can be
      // kept as a draft.
      if (!(await save(api.PROPOSAL.draft))) return
      msg.toast('保存草稿成功')
      await later(() => returnTo('/pages/quillo/mynook/myProposal'), 400)
    },
  }
}
