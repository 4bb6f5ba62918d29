/*
 * Shows how a kitchen works and, on a second page, lets its cook say where it is. Once the
 * settings are loaded, the form stays mounted, and isPlacing decides whether it or the place page
 * is seen. The place and the switches on top of the form are saved by themselves, apart from the
 * form's own button. A picked point goes through one save, whether it comes from the list or from
 * the map, and success leads back to the form.
 */
import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {View} from 'react-native'
import {PLACED, useOnce} from '@/base/useOnce'
import {Button, ButtonText} from '@/components/Button/Button'
import {LoadError} from '@/components/List/LoadError'
import {
  SHEET,
  SheetHead,
  SheetNoteText,
  SheetPageActive,
  SheetScroll,
} from '@/components/MirvakSheet'
import {FullMap} from '@/components/places/map/FullMap'
import {PlaceChooser} from '@/components/places/PlaceChooser'
import {Loading} from '@/components/studio-kit/Loading'
import {Row} from '@/components/studio-kit/Row'
import {Surface} from '@/components/studio-kit/Surface'
import * as Toast from '@/components/Toast'
import {atoms as a} from '@/components/theme'
import {isKitchen} from '@/lib/business/kind'
import type {FoodSettings} from '@/lib/food/api/settings'
import {type Point, RABAT} from '@/lib/places/geocode'
import {pointIn} from '@/lib/places/label'
import {wayToShop} from '@/lib/shop/shop-profile/place'
import {SettingSwitch} from '@/screens/food/Kitchen/SettingSwitch'
import {useProjectStoreQuery, useProjectsQuery} from '@/state/business/queries/projects'
import {useStreetSpot} from '@/state/food/place'
import {useFoodSettingsQuery, useSaveFoodSettingsMutation} from '@/state/food/queries/settings'
import {usePointWords} from '@/state/places/words'
import {useSession} from '@/state/session'
import {useStoreProfileQuery} from '@/state/shop/queries/store'
import {FiguresForm} from './FiguresForm'
import type {FormProps} from './RenamePage'

interface Props extends FormProps {
  /** The kitchen's place is being chosen. */
  isPlacing: boolean
  /**
   * The caller holds isPlacing and has to answer this call with the new value, or the page does
   * not change.
   */
  onPlacing: (isPlacing: boolean) => void
}

/** How a kitchen works, and where it is. */
export function KitchenPage({isPlacing, onPlacing, onDone}: Props) {
  const {t} = useLingui()
  const {data: settings, isError, refetch} = useFoodSettingsQuery()
  // Asks for data and not for an error, so settings already loaded stay on the screen when a later
  // refetch fails. The form must not mount before they are here, since it takes its starting
  // values only once.
  if (!settings) {
    return (
      <SheetScroll>
        <SheetHead title={t`Kitchen`} />
        <View style={{paddingHorizontal: SHEET.SIDE}}>
          {isError ? (
            <LoadError
              variant="row"
              sentence={t`Your kitchen could not be loaded.`}
              onRetry={() => void refetch()}
            />
          ) : (
            <Loading rows={6} subtitle />
          )}
        </View>
      </SheetScroll>
    )
  }
  // The two pages are treated differently: the form is only hidden, while the place page is
  // mounted anew each time and starts with its map closed.
  return (
    <>
      {/* What is typed stays while the place is chosen. */}
      <View style={isPlacing ? {display: 'none'} : a.flex_1}>
        <SheetPageActive active={!isPlacing}>
          <FiguresForm
            settings={settings}
            above={<Above settings={settings} onPlace={() => onPlacing(true)} />}
            onDone={onDone}
          />
        </SheetPageActive>
      </View>
      {/* Behind the form, which has a title, too. */}
      <SheetHead title={isPlacing ? t`Where you cook` : t`Kitchen`} />
      {isPlacing && <PlacePage settings={settings} onDone={() => onPlacing(false)} />}
    </>
  )
}

function Above({settings, onPlace}: {settings: FoodSettings; onPlace: () => void}) {
  const {t} = useLingui()
  const at = pointIn(settings)
  // The words can be missing although the point is known. The row then says that the place is on
  // the map, and does not claim that there is none.
  const {words} = usePointWords(at)
  return (
    <Surface>
      <Row
        testID="kitchenPlace"
        title={t`Where you cook`}
        subtitle={at ? words || t`Its place is on the map` : t`Buyers can’t find you without it.`}
        subtitleLines={2}
        chevron
        onPress={onPlace}
      />
      <SettingSwitch settings={settings} field="delivery_enabled" label={t`Delivery`} />
      <SettingSwitch settings={settings} field="pickup_enabled" label={t`Pickup`} />
      <SettingSwitch settings={settings} field="scheduled_orders" label={t`Orders for later`} />
      <SettingSwitch settings={settings} field="tips_enabled" label={t`Tips`} />
    </Surface>
  )
}

function PlacePage({settings, onDone}: {settings: FoodSettings; onDone: () => void}) {
  const {t} = useLingui()
  const {mutateAsync} = useSaveFoodSettingsMutation()
  const {isBusy, once} = useOnce()
  const [hasMap, setMap] = useState(false)
  const street = useStreetSpot()
  const at = pointIn(settings)
  // Where looking begins: the kitchen's own place, else the street spot. Without either it stays
  // undefined for the chooser, and only the map falls back to RABAT.
  const near = at ?? street ?? undefined
  const {currentAccount} = useSession()
  // The shop is needed only to suggest an address, so this and the two queries below depend on the
  // kitchen having no place yet.
  const {data: first} = useStoreProfileQuery(currentAccount?.did ?? '', !at)
  const restaurant = useProjectsQuery(!at).data?.find(isKitchen)
  // The restaurant may have a store of its own kind, which is then asked for by the project's id.
  // In other cases the profile of the account counts.
  const isSecond = restaurant?.store?.kind === 'project'
  const {data: second} = useProjectStoreQuery(restaurant?.id, {enabled: !at && isSecond})
  // While the project's store is loading this is undefined, so no address is suggested, rather
  // than that of the account's other shop.
  const shop = isSecond ? second : first
  // Takes only the coordinates out of the point, whatever else it carries.
  const pick = ({lat, lng}: Point) =>
    once(async () => {
      // PLACED is returned only after a save that worked. A failure is shown and ends without it,
      // and as setMap is skipped, an open map stays where it is for another try.
      try {
        // Sends the two coordinates alone, so figures typed into the hidden form are neither saved
        // nor changed by this.
        await mutateAsync({lat, lng})
        setMap(false)
        Toast.show(t`Buyers nearby can find you now`, {type: 'success'})
        return PLACED
      } catch (error) {
        Toast.showError(error)
      }
    }, onDone)
  // The address of the shop is offered only until the kitchen has a place. The button on the map
  // waits until the map is ready, and rests while a save is under way.
  return (
    <SheetScroll>
      <SheetNoteText>{t`Buyers nearby find your kitchen by it, and couriers fetch the meals there.`}</SheetNoteText>
      <View style={[a.pt_sm, {paddingHorizontal: SHEET.SIDE}]}>
        <PlaceChooser
          // Many cook where their shop is, and have said where that is.
          words={!at && shop ? wayToShop(shop) : ''}
          testID="kitchenPlaces"
          near={near}
          onPick={pick}
          onMap={() => setMap(true)}
        />
      </View>
      {hasMap && (
        <FullMap at={near ?? RABAT} onClose={() => setMap(false)} testID="kitchenMap">
          {(centre, isReady) => (
            <Button
              testID="kitchenMapPick"
              label={t`I cook here`}
              accessibilityHint={t`Takes the place under the pin`}
              color="primary"
              size="large"
              disabled={!isReady || isBusy}
              onPress={() => pick(centre)}
            >
              <ButtonText>{t`I cook here`}</ButtonText>
            </Button>
          )}
        </FullMap>
      )}
    </SheetScroll>
  )
}
