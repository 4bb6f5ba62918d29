/*
 * Repeats a short synthetic knock while its switch is on, at a loudness that follows the voice
 * duck. The sound is computed as a WAV file in a data URI and handed to a player that lives as
 * long as the switch stays on.
 */
import {useLingui} from '@lingui/react'
import {useEffect, useState} from 'react'
import {SwitchRow} from '@/components/studio-kit/SwitchRow'
import {openPlayer} from '@/platform/audio-player'
import {getVoiceDuck, useVoiceDuck} from '@/state/games/voice/voice'
import {useSay} from '../pieces'

const EACH_MS = 900
const LOUDNESS = 0.6

/**
 * Samples in a second. It sets the length of the sound and is written into the header, so pitch
 * and duration stay right if it changes.
 */
const RATE = 8000

/** A card that is laid on wood: a short knock, as a file that needs no file. */
function knock() {
  // A tenth of a second, 800 samples of one unsigned byte. Silence is 128, and a swing of 120
  // keeps the values between 8 and 248. The fade has died out by the end, so the sound does not
  // break off with a click.
  const samples = Array.from({length: RATE / 10}, (_, at) => {
    const fade = Math.exp(-at / 90)
    return 128 + Math.round(120 * fade * Math.sin((2 * Math.PI * 210 * at) / RATE))
  })
  // Lowest byte first, as WAV wants it: 836 in four bytes gives 68, 3, 0, 0.
  const word = (value: number, bytes: number) =>
    Array.from({length: bytes}, (_, at) => (value >> (8 * at)) & 255)
  const text = (letters: string) => [...letters].map(letter => letter.charCodeAt(0))
  const format = [...word(16, 4), ...word(1, 2), ...word(1, 2), ...word(RATE, 4), ...word(RATE, 4)]
  // The sizes have to match what follows them: 36 + 800 counts the bytes after the first size
  // field, and 800 those of the samples.
  const bytes = [
    ...text('RIFF'),
    ...word(36 + samples.length, 4),
    ...text('WAVEfmt '),
    ...format,
    ...word(1, 2),
    ...word(8, 2),
    ...text('data'),
    ...word(samples.length, 4),
    ...samples,
  ]
  // `btoa` takes one character for each byte. The bytes are spread as arguments of one call, which
  // suits a short sound such as this one of 844 bytes.
  return `data:audio/wav;base64,${btoa(String.fromCharCode(...bytes))}`
}

/** What a table sounds like while people talk at it. */
export function TableSounds() {
  const say = useSay()
  const [isOn, setOn] = useState(false)
  const share = useLingui().i18n.number(useVoiceDuck(), {style: 'percent'})
  useEffect(() => {
    if (!isOn) return
    const player = openPlayer(knock(), () => {})
    const timer = setInterval(async () => {
      // Read at each knock rather than taken from the render, so the effect need not depend on it
      // and the player is not reopened when it changes. A duck of 0.5 gives 0.3.
      player.setVolume(LOUDNESS * getVoiceDuck())
      // Back to the start first, as a sound that has played out stays at its end.
      await player.seek(0)
      player.play()
    }, EACH_MS)
    return () => {
      clearInterval(timer)
      player.close()
    }
  }, [isOn])
  return (
    <SwitchRow
      name="tableSounds"
      label={say('Sounds of the table', 'أصوات الطاولة')}
      description={say(`Now at ${share}`, `الآن بنسبة ${share}`)}
      value={isOn}
      onChange={setOn}
    />
  )
}
