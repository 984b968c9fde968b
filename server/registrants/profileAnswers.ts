// Profiles, reports and opinions: only for the accounts that a registrant is bound to.
import * as api from '@/api/registrants'
import { answer, refuse } from '../answer'
import { takesUploads } from '../files'
import { paged } from '../paged'
import { timeText } from '../units'
import type { World } from '../world'
import { askExperts, dossierOf, note, profileOf } from './dossiers'
import { registrantRecord } from './present'
import { registrantsOf } from './registrants'

const { EVENT, REGISTRANT } = api
/**
 * Searches only what the current user is bound to, so somebody else's registrant gets the same
 * reply as an id that doesn't exist. The handlers here that take a registrant's id go through it.
 */
const own = (world: World, id: string | number) =>
  registrantsOf(world, world.user).find((one) => one.id === Number(id)) ?? refuse('挂号人不存在')
const stepsOf = (world: World, id: string | number) => dossierOf(world, own(world, id)).steps
/**
 * Compares the JSON text, so the order of keys counts too. A missing value differs from any object
 * or list.
 */
const isSame = (a: unknown, b: unknown) => JSON.stringify(a) === JSON.stringify(b)

takesUploads(api.uploadCaseNotes)
takesUploads(api.uploadMedicalReport)

// The record is spread last: its current phone and status win over those in the latest snapshot.
answer(api.reinFusionPersons, ({ id }, world) => {
  const one = own(world, id)
  return { ...profileOf(world, one), ...registrantRecord(world, one) }
})
// `personsId` is taken out first, so that the snapshot holds just the profile and can be compared
// with an earlier one.
answer(api.saveCompleteInfo, ({ personsId, ...snapshot }, world) => {
  const one = own(world, personsId)
  if (!snapshot.phone || !snapshot.age || !snapshot.physicalHealthThreeMonths || !snapshot.questionsIds?.length)
    refuse('请完善必填信息')
  // Sent twice in a row, the same profile makes no second step and doesn't move the experts'
  // deadline. Once advice has followed, the newest step has no snapshot, and the same profile
  // counts as new.
  if (isSame(stepsOf(world, personsId)[0]?.snapshot, snapshot)) return
  // The phone goes into the shared record, so bookings and the other bound accounts see it as
  // well; the snapshot keeps the one sent now.
  Object.assign(one, { phone: snapshot.phone, status: REGISTRANT.waiting })
  note(world, one, EVENT.completed, { userId: world.user.id, snapshot })
  // The step tells `expertsAnswer` what to answer and this call sets when; both are needed.
  askExperts(world, one)
})

answer(api.reinfusionPersonsDraft, ({ id }, world) => ({ draft: dossierOf(world, own(world, id)).draft ?? null }))
answer(
  api.reinfusionPersonsDraftSave,
  ({ personsId, ...draft }, world) => void (dossierOf(world, own(world, personsId)).draft = draft),
)
answer(api.delReinfusionPersonsDraft, ({ id }, world) => void delete dossierOf(world, own(world, id)).draft)

answer(api.medicalReportSave, ({ personsId, stemCellsMedicalReports }, world) => {
  const one = own(world, personsId)
  const pictures = stemCellsMedicalReports.map(({ url }) => url)
  // Has to come before the status check: the first sending has already set `waiting`, so a repeat
  // would be refused instead of passing quietly.
  if (isSame(stepsOf(world, personsId)[0]?.pictures, pictures)) return
  if (one.status !== REGISTRANT.toBeExamined) refuse('当前无需上传体检报告')
  if (!pictures.length || pictures.length > 20) refuse('请上传1至20张图片')
  one.status = REGISTRANT.waiting
  note(world, one, EVENT.reported, { userId: world.user.id, pictures })
  askExperts(world, one)
})

answer(api.updateHistoryList, ({ personsId, page, limit }, world) =>
  paged(
    stepsOf(world, personsId).map(({ id, kind, at, userId, pictures, expertName, opinion }) => {
      // Advice has no `userId`, which leaves avatar and nickname undefined.
      const { avatar, nickName } = world.userById(userId ?? '') ?? {}
      return {
        id,
        personsId,
        status: kind,
        createTime: timeText(at),
        avatar,
        nickName,
        expertName,
        opinion,
        opinionId: opinion && id,
        stemCellsMedicalReports: (pictures ?? []).map((url) => ({ url })),
      }
    }),
    page,
    limit,
  ),
)
// Only a step's id is given, so all registrants of the user are searched. The snapshot is spread
// last here, unlike in `reinFusionPersons`, to show the phone as it was sent then.
answer(api.historyInfo, ({ id }, world) => {
  for (const one of registrantsOf(world, world.user)) {
    const snapshot = dossierOf(world, one).steps.find((step) => step.id === Number(id))?.snapshot
    if (snapshot) return { ...registrantRecord(world, one), ...snapshot }
  }
  return refuse('记录不存在')
})
// Steps without an opinion are dropped before paging, so they don't count towards a page. An
// opinion's id is its step's id, the same as `opinionId` in the history; without one, all opinions
// are listed.
answer(api.expertOpinion, ({ personsId, id: wanted, page, limit }, world) =>
  paged(
    stepsOf(world, personsId).flatMap(({ id, at, expertName = '', opinion }) =>
      opinion && (!wanted || id === Number(wanted))
        ? [{ id, personsId, expertName, opinion, createTime: timeText(at) }]
        : [],
    ),
    page,
    limit,
  ),
)
