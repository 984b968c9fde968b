/*
 * Plays one voice at a time and keeps its address in `playing`, which a newer start or a stop
 * takes over from the call before.
 */
import { ref } from 'vue'
import { latest } from '@/common/latest'
import { msg } from '@/common/msg'
import { playAudio, stopAudio } from '@/platform/audio'

/** The address of the one voice that is heard. */
export const playing = ref('')
const start = latest()

export function destroyVoice() {
  // Outdates the pending `playVoice`, so that stopping it shows no toast.
  start()
  stopAudio()
  playing.value = ''
}

export async function playVoice(address: string) {
  if (playing.value === address) return destroyVoice()
  const isLatest = start()
  playing.value = address
  await playAudio(address).catch(() => isLatest() && msg.toast('语音无法播放'))
  if (isLatest()) playing.value = ''
}
