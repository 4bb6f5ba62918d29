import {plural} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import {useRef} from 'react'
import {StyleSheet, View} from 'react-native'
import {Button, ButtonIcon, ButtonText} from '@/components/Button/Button'
import {FormError} from '@/components/forms/FormError'
import {Loader} from '@/components/Loader/Loader'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import type {Neighborhood} from '@/lib/distribution/api/types'
import type {Point} from '@/lib/places/geocode'
import {isolated} from '@/lib/strings/text'
import {useContentWidth, useDir} from '@/screens/distribution/kit/dir'
import {useDistributionNavigation} from '../routes'
import {useDrawing} from './useDrawing'
import {ZoneChips} from './ZoneChips'
import {ZonesMap, type ZonesMapHandle} from './ZonesMap'
import {zoneColor} from './zoneColor'

interface Props {
  zones: readonly Neighborhood[]
  at: Point
  /** The zone that is chosen as the page opens. */
  first?: string
}

/** The map over what can be done on it: choosing a zone, or setting its corners. */
export function ZoneDrawing({zones, at, first}: Props) {
  const theme = useTheme()
  const width = useContentWidth()
  const map = useRef<ZonesMapHandle>(null)
  const {isReady, chosenId, choose, drawnId, corners, count, isBusy, error, start, hear, cancel} =
    useDrawing(zones, first)
  const shown = drawnId ?? chosenId
  const zone = zones.find(({id}) => id === shown)
  return (
    <>
      <View style={a.flex_1}>
        <ZonesMap
          ref={map}
          at={at}
          zones={zones.map(({id, name, color, polygon}) => ({
            id,
            name,
            polygon,
            color: zoneColor(color, theme),
            // What is drawn anew steps back.
            isChosen: id === chosenId && drawnId === undefined,
          }))}
          drawnId={drawnId}
          corners={corners}
          onSaid={hear}
        />
        {/* Over the map: that must not move under the finger. */}
        <View style={[a.absolute, a.pointer_events_none, styles.error]}>
          <FormError error={error} />
        </View>
      </View>
      <View style={[a.py_md, a.gap_md, width, styles.foot]}>
        {zone && drawnId !== undefined ? (
          <DrawnFoot
            zone={zone}
            count={count}
            isBusy={isBusy}
            onUndo={() => map.current?.undo()}
            onDone={() => map.current?.finish()}
            onCancel={cancel}
          />
        ) : (
          <>
            <ZoneChips zones={zones} chosenId={chosenId} onChoose={choose} />
            {zones.length ? (
              <ChosenFoot zone={zone} canDraw={isReady} onDraw={start} />
            ) : (
              <NoZones />
            )}
          </>
        )}
      </View>
    </>
  )
}

function NoZones() {
  const {t} = useLingui()
  const {text_contrast_medium} = useTheme().atoms
  const {row} = useDir()
  const navigation = useDistributionNavigation()
  const label = t`Add a zone`
  return (
    <View style={[row, a.align_center, a.gap_md, a.px_lg]}>
      <Text style={[a.flex_1, a.text_sm, text_contrast_medium]}>{t`There are no zones yet.`}</Text>
      <Button
        label={label}
        color="primary"
        size="small"
        onPress={() => navigation.navigate('Neighborhoods')}
      >
        <ButtonText>{label}</ButtonText>
      </Button>
    </View>
  )
}

interface ChosenProps {
  zone?: Neighborhood
  /** The map is there. */
  canDraw: boolean
  onDraw: (id: string) => void
}

function ChosenFoot({zone, canDraw, onDraw}: ChosenProps) {
  const {t} = useLingui()
  const {text_contrast_medium} = useTheme().atoms
  const {row} = useDir()
  const label = zone?.polygon ? t`Draw it again` : t`Draw the shape`
  return (
    <View style={[row, a.align_center, a.gap_md, a.px_lg, {minHeight: 50}]}>
      <View style={a.flex_1}>
        {zone ? (
          <>
            <Text numberOfLines={1} style={[a.text_md, a.font_bold]}>
              {zone.name}
            </Text>
            <Text numberOfLines={1} style={[a.text_sm, text_contrast_medium]}>
              {zone.polygon ? zone.commune : t`No shape yet`}
            </Text>
          </>
        ) : (
          <Text style={[a.text_sm, a.leading_snug, text_contrast_medium]}>
            {t`Choose a zone here or on the map.`}
          </Text>
        )}
      </View>
      {zone && (
        <Button
          testID="drawZone"
          label={label}
          color="primary"
          size="small"
          disabled={!canDraw}
          onPress={() => onDraw(zone.id)}
        >
          <ButtonText>{label}</ButtonText>
        </Button>
      )}
    </View>
  )
}

interface DrawnProps {
  zone: Neighborhood
  count: number
  isBusy: boolean
  onUndo: () => void
  onDone: () => void
  onCancel: () => void
}

function DrawnFoot({zone, count, isBusy, onUndo, onDone, onCancel}: DrawnProps) {
  const {t} = useLingui()
  const {text_contrast_medium} = useTheme().atoms
  const {row} = useDir()
  const name = isolated(zone.name)
  const undo = t({message: 'Undo', context: 'The last point'})
  const button = {size: 'large', disabled: isBusy, style: [a.flex_1, a.px_sm]} as const
  return (
    <View style={[a.px_lg, a.gap_md]}>
      <View>
        <Text numberOfLines={2} style={[a.text_md, a.font_bold, a.leading_snug]}>
          {t`Tap the corners of ${name}`}
        </Text>
        <Text
          testID="pointCount"
          accessibilityLiveRegion="polite"
          style={[a.text_sm, a.tabular, text_contrast_medium]}
        >
          {t`${plural(count, {one: '# point', other: '# points'})}`}
        </Text>
      </View>
      <View style={[row, a.gap_sm]}>
        <Button {...button} label={t`Cancel`} color="secondary" onPress={onCancel}>
          <ButtonText>{t`Cancel`}</ButtonText>
        </Button>
        <Button
          {...button}
          label={undo}
          color="secondary"
          disabled={isBusy || !count}
          onPress={onUndo}
        >
          <ButtonText>{undo}</ButtonText>
        </Button>
        <Button {...button} testID="shapeDone" label={t`Done`} color="primary" onPress={onDone}>
          <ButtonText>{t`Done`}</ButtonText>
          {isBusy && <ButtonIcon icon={Loader} />}
        </Button>
      </View>
    </View>
  )
}

const styles = StyleSheet.create({
  error: {left: 12, right: 12, bottom: 36},
  /** As high with the zones as with the buttons. */
  foot: {minHeight: 134},
})
