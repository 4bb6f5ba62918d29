import {preview} from './preview'

const note = (change: Partial<typeof preview.callAudio>) => Object.assign(preview.callAudio, change)

export const startCallAudio = (_media: 'audio' | 'video' = 'video') => void note({isOn: true})

export const stopCallAudio = () => void note({isOn: false})

export const forceLoudspeaker = (isForced: boolean) => void note({isLoud: isForced})
