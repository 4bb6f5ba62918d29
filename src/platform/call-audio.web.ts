import {preview} from './preview'

const note = (change: Partial<typeof preview.callAudio>) => Object.assign(preview.callAudio, change)

export const startCallAudio = (_media: 'audio' | 'video' = 'video') => void note({isOn: true})

export const stopCallAudio = () => void note({isOn: false})

export const forceLoudspeaker = (isForced: boolean) => void note({isLoud: isForced})

export const freeLoudspeaker = () => forceLoudspeaker(false)

export const startRingtone = () => void note({rings: true})
export const stopRingtone = () => void note({rings: false})
export const startRingback = () => void note({ringsBack: true})
export const stopRingback = () => void note({ringsBack: false})

export const shake = (pattern: number[]) => void preview.haptics.push(`Shake ${pattern.join(' ')}`)
export const stopShaking = () => {}
