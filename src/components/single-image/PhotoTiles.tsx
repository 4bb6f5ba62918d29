import {useLingui} from '@lingui/react/macro'
import {useRef} from 'react'
import {Pressable, View} from 'react-native'
import {TimesLarge_Stroke2_Corner0_Rounded as Cross} from '@/components/icons/TimesLarge'
import {useReading} from '@/components/kit/reading'
import {RADIUS} from '@/components/kit/tokens'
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
  const {row, atEnd} = useReading()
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
          <Pressable
            role="button"
            accessibilityLabel={t`Remove the photo`}
            hitSlop={10}
            onPress={() => onChange(now => now.filter(one => one !== photo))}
            style={[
              ...[a.absolute, a.align_center, a.justify_center, a.rounded_full],
              {top: 4, width: 24, height: 24, backgroundColor: 'rgba(0,0,0,0.6)'},
              atEnd(4),
            ]}
          >
            <Cross size="xs" fill="#fff" />
          </Pressable>
        </View>
      ))}
      {photos.length < most && (
        <SingleImagePicker
          key={photos.length}
          {...TILE}
          label={t`Add a photo`}
          value={undefined}
          onChange={address => onChange(now => [...now, address])}
          onBusy={onBusy}
        />
      )}
    </View>
  )
}
