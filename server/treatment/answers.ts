/*
 * Books treatments on an experience card and takes each appointment through payment, review,
 * changes of day, completion and removal. Handlers find the appointment with own or ownAt, which
 * refuse an unknown id or a status that doesn't fit, and then hand the new status and progress to
 * move. A booking takes its uses off the card's `left`, so the card and the list of treatments
 * have to change together. What the app reads is built by record, from the appointment, its card,
 * its clinic and its registrant.
 */
import * as api from '@/api/treatment'
import { answer, refuse } from '../answer'
import { takesUploads } from '../files'
import { paged } from '../paged'
import { registrants } from '../registrants/registrants'
import { doneOnce } from '../repeats'
import { cents, DAY, dayText, timeText, yuan } from '../units'
import type { World } from '../world'
import { heldCard, usableCard } from './cards'
import { addressOf, departmentById, departments, openDay, PICK_UP_CHANGED, pickUpAt } from './clinics'
import {
  cardOf,
  move,
  ownTreatments,
  projectRecord,
  tabOf,
  TIME_TO_PAY,
  totalOf,
  treatments,
  usesOf,
  type Treatment,
} from './treatments'

const { APPOINT, PROGRESS, awaitsTransfer } = api
const CHANGED = '预约状态已变更，请刷新后重试'

const own = (world: World, id: string | number) =>
  ownTreatments(world).find((one) => one.id === String(id)) ?? refuse('预约记录不存在')
/**
 * The guard for every change that depends on the status: it hands back the appointment only in one
 * of the given states, otherwise the user is told to refresh.
 */
function ownAt(world: World, id: string | number, ...states: number[]) {
  const one = own(world, id)
  return states.includes(one.status) ? one : refuse(CHANGED)
}

function record(world: World, one: Treatment): api.Appointment {
  const clinic = departmentById(one.clinicId)
  const card = cardOf(world, one)
  // Only these two states show a reason. It is the remark of the first step in the list with a
  // refusing progress, so an appointment in either state must have such a step with a remark.
  const refused = one.status === APPOINT.failed || one.status === APPOINT.toPayAgain
  return {
    id: one.id,
    appointStatus: one.status,
    projectJson: JSON.stringify(one.lines.map(({ project, count }) => ({ ...projectRecord(project), count }))),
    totalMoney: yuan(totalOf(one)),
    stitchesAmount: usesOf(one),
    deadlineTime: timeText(one.deadline),
    reAppointTime: `${one.day} ${one.confirmedDay ? '09:30' : '00:00'}:00`,
    reDepartmentId: clinic.id,
    appointReOutpatientName: clinic.name,
    appointUserName: registrants(world).find(({ id }) => id === one.personId)!.realName,
    personsId: one.personId,
    userCardId: card.id,
    cardInfo: { cardName: card.type.name },
    refuseReason: refused
      ? one.steps.find(({ progress }) => progress === PROGRESS.failed || progress === PROGRESS.proofRefused)!.remark!
      : '',
  }
}

// All the refusals written here come before card.left and the list are touched, so a booking that
// is turned down costs no uses. Keep new checks above that point.
answer(
  api.stemCellsAppointSubmit,
  (sent, world) =>
    void doneOnce(world, sent, () => {
      const card = usableCard(world, sent.userCardId)
      const personId = card.personIds.find((id) => id === Number(sent.personsId)) ?? refuse('该预约人未绑定此体验卡')
      // A project is found by id and spec together, because one card can offer the same id in two
      // specs at different prices. The count must be a positive whole number: a negative one would
      // add uses to the card.
      const lines = sent.appointProjectDTOList.map(({ projectId, specValue, count }) => ({
        project:
          card.type.projects.find(({ id, spec }) => id === Number(projectId) && spec === specValue) ??
          refuse('此卡不含该项目'),
        count: Number.isInteger(count) && count > 0 ? count : refuse('预约次数有误'),
      }))
      if (!lines.length) refuse('请选择预约项目')
      if (usesOf({ lines }) > card.left) refuse('体验卡剩余预约次数不足')
      const day = openDay(world, sent.departmentId, sent.appointTime)
      // Stays undefined when no pick-up was asked for, and totalOf then gets none. If the address
      // and the price sent no longer yield a pick-up, the booking is refused.
      const pickUp = sent.isPickAir
        ? (pickUpAt(sent.pickAirAddress, sent.pickAirMoney) ?? refuse(PICK_UP_CHANGED))
        : undefined
      // The total is worked out here and the amount sent only has to agree with it. Both are
      // compared in cents, so that 680 and 680.00 are no difference.
      if (cents(sent.totalMoney) !== totalOf({ lines, pickUp })) {
        world.complain(`A treatment for ${yuan(totalOf({ lines, pickUp }))} was booked for ${sent.totalMoney}`)
        refuse('预约金额有误')
      }
      const one: Treatment = {
        id: String(world.next('treatment', 26000101)),
        ownerId: card.ownerId,
        cardNo: card.cardNo,
        personId,
        lines,
        pickUp,
        day,
        clinicId: Number(sent.departmentId),
        status: APPOINT.toPay,
        deadline: world.now() + TIME_TO_PAY,
        steps: [],
      }
      // The uses are held from the booking on, not from the payment, so two unpaid appointments
      // can't claim the same ones.
      card.left -= usesOf(one)
      treatments(world).unshift(one)
      // The status is already toPay; this call brings in the progress `submitted`.
      move(world, one, APPOINT.toPay, PROGRESS.submitted)
    }),
)

answer(api.getMyAppointmentList, ({ page, limit, status, personsId, cardNo }, world) => {
  // With a card number, its owner and its opener both get all appointments on that card, so
  // deleted ones must be left out by hand. Without one, the list is the user's own. An empty
  // status or person filters nothing.
  const card = cardNo && heldCard(world, cardNo)
  const found = (
    card ? treatments(world).filter((one) => one.cardNo === card.cardNo && !one.deleted) : ownTreatments(world)
  )
    .filter((one) => !status || tabOf(one.status) === Number(status))
    .filter((one) => !personsId || one.personId === Number(personsId))
  return paged(
    found.map((one) => record(world, one)),
    page,
    limit,
  )
})
answer(api.getAppointmentDetail, ({ id }, world) => record(world, own(world, id)))
answer(api.queryProgress, ({ appointId }, world) =>
  own(world, appointId).steps.map(({ status, progress, at, day, ...more }) => ({
    ...more,
    appointStatus: status,
    progressStatus: progress,
    appointTime: day,
    createTime: timeText(at),
  })),
)

answer(api.cancelAppointment, ({ id }, world) =>
  move(world, ownAt(world, id, APPOINT.toPay, APPOINT.toPayAgain), APPOINT.cancelled, PROGRESS.cancelled),
)
// Only marks a cancelled appointment. It stays in the stored list, and readers have to skip it by
// this flag.
answer(api.deleteAppointment, ({ id }, world) => void (ownAt(world, id, APPOINT.cancelled).deleted = true))
answer(api.confirmCompletion, ({ id }, world) => {
  const one = ownAt(world, id, APPOINT.toComplete)
  // Days are compared as texts, which needs them written year first and padded. The day of the
  // appointment itself is accepted.
  if (one.day > dayText(world.now())) refuse('还未到预约时间，请到诊后再确认')
  move(world, one, APPOINT.completed, PROGRESS.completed)
})

answer(api.getClinicListByAppointmentId, ({ id }, world) => {
  const { clinicId } = own(world, id)
  // Puts the clinic of the appointment first. toSorted works on a copy, so the shared list keeps
  // its order, and the other clinics keep theirs among themselves.
  return departments
    .toSorted((a, b) => Number(b.id === clinicId) - Number(a.id === clinicId))
    .map((one) => ({ id: one.id, name: one.name, address: addressOf(one), isOpen: one.others ? '0' : '1' }))
})
answer(api.modifyAppointmentTime, ({ id, departmentId, appointTime }, world) => {
  const one = ownAt(world, id, APPOINT.toPay, APPOINT.inReview, APPOINT.toPayAgain)
  // The same clinic and day again is no change, so a repeated request adds no second step.
  if (one.clinicId === Number(departmentId) && appointTime.startsWith(one.day)) return
  // openDay runs before anything is assigned; if it refuses, the old day and clinic both stay.
  Object.assign(one, { day: openDay(world, departmentId, appointTime), clinicId: Number(departmentId) })
  move(world, one, one.status, PROGRESS.newTime, { day: one.day })
})
function changeable(world: World, id: string | number) {
  const one = ownAt(world, id, APPOINT.toComplete)
  // With today the 10th, an appointment on the 11th is refused and one on the 12th can still be
  // moved.
  return one.day < dayText(world.now() + 2 * DAY) ? refuse('距预约时间不足两天，如需改期请联系门诊') : one
}
answer(api.validateClinicAppointment, ({ appointId }, world) => void changeable(world, appointId))
answer(api.modifyInjectionTime, ({ id, reAppointTime }, world) => {
  const asked = own(world, id)
  const isSameDay = reAppointTime.startsWith(asked.day)
  // Must come before changeable: after a first success the status is timeInReview, which
  // changeable refuses, so a repeated request would fail although the change was made.
  if (isSameDay && asked.status === APPOINT.timeInReview) return
  const one = changeable(world, id)
  if (isSameDay) refuse('新预约时间与原预约时间相同')
  one.day = openDay(world, one.clinicId, reAppointTime)
  move(world, one, APPOINT.timeInReview, PROGRESS.newTime, { day: one.day })
})

takesUploads(api.uploadTransfer)
function proofOf({ steps }: Treatment) {
  // Reads the first step that has images. The keys must keep the order of `proof` in
  // uploadPaidImgs, because the two are compared as JSON text.
  const { moneyAccount = '', moneyTime = '', remark = '', img } = steps.find((step) => step.img) ?? {}
  return img ? { moneyAccount, moneyTime, remark, img } : null
}
answer(api.getBargainAppointmentDetail, ({ appointId }, world) => proofOf(own(world, appointId)))
answer(api.uploadPaidImgs, ({ appointId, moneyAccount, moneyTime, remark, imgUrls: img, type }, world) => {
  const one = own(world, appointId)
  const proof = { moneyAccount, moneyTime, remark, img }
  const inReview = one.status === APPOINT.inReview
  // Sent again after a lost answer.
  if (inReview && JSON.stringify(proofOf(one)) === JSON.stringify(proof)) return
  // With `type` set, a proof under review is being corrected; without it, the appointment must be
  // waiting for a transfer.
  if (type ? !inReview : !awaitsTransfer(one.status)) refuse(CHANGED)
  // An account of 1 to 30 digits, a time, and one to nine images separated by commas.
  if (!/^\d{1,30}$/.test(moneyAccount) || !moneyTime || !img || img.split(',').length > 9) refuse('打款信息有误')
  move(
    world,
    one,
    APPOINT.inReview,
    inReview ? PROGRESS.proofCorrected : one.status === APPOINT.toPay ? PROGRESS.proof : PROGRESS.proofAgain,
    proof,
  )
})
