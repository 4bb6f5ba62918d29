import {expect, test, vi} from 'vitest'

const phone = vi.hoisted(() => ({free: 2}))
vi.mock('expo-audio', () => ({
  createAudioPlayer() {
    if (phone.free === 0) throw new Error('No decoder is left')
    phone.free--
    let isThere = true
    const ask = () => {
      if (!isThere) throw new Error('It was released')
    }
    return {
      play: ask,
      pause: ask,
      remove: ask,
      addListener: () => ({remove() {}}),
      seekTo: async () => ask(),
      release() {
        ask()
        isThere = false
        phone.free++
      },
    }
  },
}))
const {openPlayer, openStem} = await import('./audio-player')

test('a sound that has ended leaves its decoder to the next, and is deaf to late orders', async () => {
  for (const open of [() => openPlayer('a.mp3', () => {}), () => openStem(1)]) {
    for (let count = 0; count < 5; count++) {
      const sound = open()
      sound.play()
      sound.close()
      sound.play()
      await sound.seek(3)
      sound.setVolume(1)
      sound.close()
    }
  }
  expect(phone.free).toBe(2)
})
