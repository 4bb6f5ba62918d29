import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import type {Shot} from '@/state/stories/publish/aside'
import {createShooting} from './shooting'

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

/** A phone whose camera films until it is stopped, or has reached its limit. */
function phone({mayHear = true, answersLate = false} = {}) {
  const answer = Promise.withResolvers<boolean>()
  if (!answersLate) answer.resolve(mayHear)
  const shots: Shot[] = []
  const late: Shot[] = []
  const lengths: number[] = []
  const muted: boolean[] = []
  const playSound = vi.fn()
  const takePhoto = vi.fn(async () => ({uri: 'photo', width: 3, height: 4}))
  let end = () => {}
  const camera = {
    takePhoto,
    record: ({maxSeconds, isMuted}: {maxSeconds: number; isMuted: boolean}) => {
      muted.push(isMuted)
      const since = Date.now()
      return new Promise<string>(done => {
        end = () => {
          clearTimeout(limit)
          lengths.push(Date.now() - since)
          done('video')
        }
        const limit = setTimeout(end, maxSeconds * 1000)
      })
    },
    stop: () => end(),
  }
  const shooting = createShooting({
    camera: () => camera,
    mayHear: () => answer.promise,
    playSound,
    tick: () => {},
    onFlash: () => {},
    onShot: shot => shots.push(shot),
    onLate: shot => late.push(shot),
  })
  return {shooting, shots, late, lengths, muted, playSound, takePhoto, answer}
}
const pass = (ms: number) => vi.advanceTimersByTimeAsync(ms)

test('nothing is taken before the camera is ready, and a video that can’t start leaves it as it was', async () => {
  const {shooting, shots} = phone()
  await shooting.handleCapturePhoto()
  void shooting.handleStartRecording()
  await pass(899)
  expect(shooting.state.get().mode).toBe('video')
  await pass(1)
  expect(shooting.state.get()).toMatchObject({mode: 'picture', does: 'nothing'})
  shooting.ready()
  await shooting.handleCapturePhoto()
  expect(shots).toEqual([{uri: 'photo', width: 3, height: 4, mediaType: 'image', isTaken: true}])
})

test.each([
  ['as soon as the camera has started anew', true, 200],
  ['after 900 ms at the latest', false, 900],
])(
  'a video begins %s, and one that was let go of by then lasts 400 ms',
  async (_, tells, begins) => {
    const {shooting, lengths, playSound} = phone()
    shooting.ready()
    void shooting.handleStartRecording()
    await pass(100)
    shooting.handleStopRecording()
    await pass(100)
    if (tells) shooting.ready()
    await pass(begins - 200)
    expect([shooting.state.get().does, playSound.mock.calls.length]).toEqual(['filming', 1])
    await pass(400)
    expect(lengths).toEqual([400])
  },
)

test('the timer of a video that was ended by hand does not cut the next one short', async () => {
  const {shooting, shots, lengths} = phone()
  shooting.ready()
  shooting.startCountdown(3, 5)
  await pass(2999)
  expect(shooting.state.get().count).toBe(1)
  await pass(1)
  shooting.ready()
  await pass(2000)
  shooting.handleStopRecording()
  await pass(0)
  void shooting.handleStartRecording()
  await pass(0)
  shooting.ready()
  await pass(5500)
  shooting.handleStopRecording()
  await pass(0)
  expect(lengths).toEqual([2000, 5500])
  expect(shots.map(({seconds}) => seconds)).toEqual([2, 5])
})

test('a countdown without a length takes a photo, and a tap ends it', async () => {
  const {shooting, shots} = phone()
  shooting.ready()
  shooting.startCountdown(3, 0)
  await pass(1500)
  shooting.cancelCount()
  await pass(5000)
  expect(shots).toEqual([])
  shooting.startCountdown(3, 0)
  await pass(3000)
  expect(shots).toHaveLength(1)
})

test('without the microphone it films in silence', async () => {
  const {shooting, shots, muted} = phone({mayHear: false})
  shooting.ready()
  void shooting.handleStartRecording(1)
  await pass(900)
  await pass(1000)
  expect([muted, shots.length]).toEqual([[true], 1])
})

test('the phone’s question for the microphone ends no video, but leaving the app does', async () => {
  const {shooting, shots, lengths, answer} = phone({answersLate: true})
  shooting.ready()
  void shooting.handleStartRecording(15)
  await pass(900)
  shooting.putAway()
  answer.resolve(true)
  await pass(5000)
  expect(shots).toEqual([])
  shooting.putAway()
  await pass(0)
  expect([lengths, shots.length]).toEqual([[5000], 1])
})

test('a finger that lets go to allow the microphone has filmed nothing', async () => {
  const {shooting, shots, lengths, answer} = phone({answersLate: true})
  shooting.ready()
  void shooting.handleStartRecording()
  await pass(900)
  shooting.handleStopRecording()
  answer.resolve(true)
  await pass(1000)
  expect([lengths, shots]).toEqual([[], []])
  void shooting.handleStartRecording()
  await pass(2900)
  shooting.handleStopRecording()
  await pass(0)
  expect(lengths).toEqual([2000])
})

test('whoever leaves while it films gets no shot, and nothing goes on', async () => {
  const {shooting, shots, late} = phone()
  shooting.ready()
  void shooting.handleStartRecording()
  await pass(3000)
  shooting.leave()
  await pass(0)
  expect([shots, late.length]).toEqual([[], 1])
  expect(vi.getTimerCount()).toBe(0)
})

test('two quick presses take one photo, and a photo that fails leaves the next one alone', async () => {
  const {shooting, shots, takePhoto} = phone()
  shooting.ready()
  await Promise.all([shooting.handleCapturePhoto(), shooting.handleCapturePhoto()])
  expect(shots).toHaveLength(1)
  takePhoto.mockRejectedValueOnce(new Error('The camera is busy'))
  await shooting.handleCapturePhoto()
  await shooting.handleCapturePhoto()
  expect(shots).toHaveLength(2)
})
