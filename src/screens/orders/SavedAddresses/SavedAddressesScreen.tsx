import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {RefreshControl, View} from 'react-native'
import Animated, {FadeOut, LinearTransition} from 'react-native-reanimated'
import {AddRow} from '@/components/controls/AddRow'
import {PinLocation_Stroke2_Corner0_Rounded as Place} from '@/components/icons/PinLocation'
import * as Layout from '@/components/Layout'
import {Error as LoadError} from '@/components/List/Error'
import {usePull} from '@/components/List/usePull'
import {MirvakSheet} from '@/components/MirvakSheet'
import {Empty} from '@/components/notes/Empty'
import {Loading} from '@/components/studio-kit/Loading'
import {Surface} from '@/components/studio-kit/Surface'
import * as Toast from '@/components/Toast'
import {atoms as a, useTheme} from '@/components/theme'
import {cleanError} from '@/lib/errors/texts'
import type {SavedAddress} from '@/lib/trade/api/types'
import {useGeolocation} from '@/state/device/geolocation'
import {useSavedAddressesQuery, useUpdateAddressMutation} from '@/state/orders/queries/addresses'
import {useBottomBarOffset} from '@/state/shell/bar-metrics/offsets'
import {AddressCard} from './AddressCard'
import {AddressForm} from './AddressForm'
import {change, writeNew, writing} from './writing'

/** Where the buyer's orders go. The checkout offers these addresses. */
export function SavedAddressesScreen() {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const {data, error, isFetching, refetch} = useSavedAddressesQuery()
  const {countryCode} = useGeolocation()
  const [isOpen, setOpen] = useState(false)
  const pull = usePull(refetch)
  const isWriting = writing.useValue(now => !!now)
  const bottom = useBottomBarOffset(24)

  const add = () => {
    writeNew(countryCode)
    setOpen(true)
  }
  const open = (address: SavedAddress) => {
    change(address)
    setOpen(true)
  }
  return (
    <Layout.Screen testID="savedAddressesScreen">
      <Layout.ViewHeader title={t`Your addresses`} />
      <Layout.Content
        contentContainerStyle={[a.px_lg, a.pt_sm, a.gap_md, {paddingBottom: bottom}]}
        refreshControl={
          <RefreshControl {...pull} tintColor={atoms.text.color} colors={[atoms.text.color]} />
        }
      >
        {data ? (
          <Addresses addresses={data} onOpen={open} onAdd={add} />
        ) : error && !isFetching ? (
          <LoadError message={cleanError(error)} onRetry={() => void refetch()} />
        ) : (
          <Surface>
            <Loading rows={2} subtitle />
          </Surface>
        )}
      </Layout.Content>
      <MirvakSheet
        open={isOpen && isWriting}
        onClose={() => setOpen(false)}
        label={t`Address`}
        testID="addressSheet"
      >
        <AddressForm isFirst={!data?.length} onDone={() => setOpen(false)} />
      </MirvakSheet>
    </Layout.Screen>
  )
}

interface Props {
  addresses: SavedAddress[]
  onOpen: (address: SavedAddress) => void
  onAdd: () => void
}

function Addresses({addresses, onOpen, onAdd}: Props) {
  const {t} = useLingui()
  const update = useUpdateAddressMutation()
  if (!addresses.length) {
    return (
      <Empty
        icon={Place}
        sentence={t`Save an address, and the next order needs no typing.`}
        action={{label: t`Add an address`, primary: true, onPress: onAdd}}
        page
      />
    )
  }
  const defaultFirst = [...addresses].sort((x, y) => Number(y.isDefault) - Number(x.isDefault))
  return (
    <>
      <View style={{marginHorizontal: -a.px_lg.paddingLeft}}>
        <AddRow label={t`Add an address`} onPress={onAdd} />
      </View>
      {defaultFirst.map(address => (
        <Animated.View
          key={address.id}
          layout={LinearTransition.duration(200)}
          exiting={FadeOut.duration(120)}
        >
          <AddressCard
            address={address}
            isBusy={update.isPending && update.variables.id === address.id}
            onPress={() => onOpen(address)}
            onMakeDefault={() =>
              void update
                .mutateAsync({id: address.id, isDefault: true})
                .catch(error => Toast.showError(error))
            }
          />
        </Animated.View>
      ))}
    </>
  )
}
