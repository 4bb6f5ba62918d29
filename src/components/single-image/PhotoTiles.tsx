import {useLingui} from '@lingui/react/macro'
import {useRef, useState} from 'react'
import {View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {RADIUS} from '@/components/kit/tokens'
import {RemoveMark} from '@/components/media/RemoveMark'
import * as Toast from '@/components/Toast'
import {atoms as a} from '@/components/theme'
import {SingleImagePicker} from './SingleImagePicker'

interface Props {
  photos: readonly string[]
  /** How many there can be. */
  most: number
  /** Makes the list anew from what it is by then: an upload takes its time. */
  onChange: (next: (photos: string[]) => string[]) => void
  onBusy?: (isBusy: boolean) => void
}

const TILE = {width: 76, height: 76, borderRadius: RADIUS.thumb, compact: true}

/** For a form with photos. `mustWait` tells people that one is still on its way: sent now, it would be missing. */
export function usePhotosOnWay() {
  const {t} = useLingui()
  const onWay = useRef(0)
  return {
    onBusy(isBusy: boolean) {
      onWay.current += isBusy ? 1 : -1
    },
    mustWait() {
      if (onWay.current) Toast.show(t`The photos are still on their way.`)
      return onWay.current > 0
    },
  }
}

/** A few photos, each of which can be changed or removed, and the way to one more. */
export function PhotoTiles({photos, most, onChange, onBusy}: Props) {
  const {t} = useLingui()
  const {row} = useReading()
  /** A new tile for each: the last one goes on while another photo is removed. */
  const [added, setAdded] = useState(0)
  return (
    <View style={[row, a.flex_wrap, a.gap_sm]}>
      {photos.map(photo => (
        <View key={photo}>
          <SingleImagePicker
            {...TILE}
            label={t`Change the photo`}
            value={photo}
            onChange={address => onChange(now => now.map(one => (one === photo ? address : one)))}
            onBusy={onBusy}
          />
          <RemoveMark
            label={t`Remove the photo`}
            onPress={() => onChange(now => now.filter(one => one !== photo))}
          />
        </View>
      ))}
      {photos.length < most && (
        <SingleImagePicker
          key={added}
          {...TILE}
          label={t`Add a photo`}
          value={undefined}
          onChange={address => {
            setAdded(now => now + 1)
            onChange(now => [...now, address])
          }}
          onBusy={onBusy}
        />
      )}
    </View>
  )
}
