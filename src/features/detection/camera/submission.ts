import { ref, shallowRef } from 'vue'
import { DETECTION, DETECTION_STATUS as AT, NO_COUNT_LEFT, tongueSubmit } from '@/api/detectionApi'
import { msg } from '@/common/msg'
import { isFailure } from '@/common/request'
import { nav, type Query } from '@/platform/pages'
import { isRefused } from '@/platform/refusal'
import { removeStorage, setStorage } from '@/platform/storage'
import { CONSTITUTION_ID, forgetInquiry, keepInquiry, ownDetection } from '../inquiry'
import { isChat } from '../kinds'
import { goResults, offerPurchase } from '../links'
import { pollDetectionRecord, usePause } from '../poll'
import { uploadPicture } from '../upload'

const tell = (content: string) => void msg.notice(content, { title: '提示' })

/** The photos of one detection, from the shutter to where its result leads. `ended`: the counts may have changed. */
export function usePictureSubmission(type: number, { personId, age, sex }: Query, ended: () => unknown) {
  const picture = shallowRef<string[]>([])
  const loading = ref(false)
  const pause = usePause()
  /** A second try sends the same addresses, by which the server knows a detection that it has already. */
  const uploaded = new Map<string, string>()

  async function uploadPictureLoop() {
    for (const path of picture.value) {
      const address = uploaded.get(path) ?? (await uploadPicture(path))
      if (!address) return
      uploaded.set(path, address)
    }
    return picture.value.map((path) => uploaded.get(path)).join()
  }

  function closeLoading() {
    picture.value = []
    void ended()
  }

  async function detect() {
    const file = await uploadPictureLoop()
    await pause(0)
    if (!file) return tell('照片上传失败，请重新提交')
    const { code, msg: content, data: id } = await tongueSubmit({ type, file, personId, age, sex })
    if (code === NO_COUNT_LEFT) {
      closeLoading()
      return void offerPurchase(type, '提示', content)
    }
    const inquiry = type === DETECTION.dialectical
    // The count is taken: the chat must find this detection, also when it's on top by now, since the wait was cut short.
    const isTaken = isChat(type) && ownDetection.give(String(id))
    if (inquiry) keepInquiry({ id: String(id), personId, questions: [] })
    else if (isChat(type) && !isTaken) setStorage(CONSTITUTION_ID, String(id))
    const { status, errorMsg, record } = await pollDetectionRecord(id, pause, { inquiry })
    if (status !== AT.failed) await (isChat(type) ? nav.back() : nav.push(goResults({ id, type })))
    else {
      if (record && isChat(type)) {
        if (inquiry) forgetInquiry(String(id))
        else removeStorage(CONSTITUTION_ID)
        ownDetection.give('')
      }
      tell(errorMsg)
    }
    closeLoading()
  }

  async function submit() {
    if (loading.value) return
    loading.value = true
    try {
      await detect()
    } catch (failure) {
      if (!isFailure(failure)) throw failure
      if (!failure.told) tell(failure.msg)
      // Only a refusal is about the photos: without an answer they can be sent again.
      if (isRefused(failure)) closeLoading()
    } finally {
      loading.value = false
    }
  }
  return { picture, loading, submit }
}
