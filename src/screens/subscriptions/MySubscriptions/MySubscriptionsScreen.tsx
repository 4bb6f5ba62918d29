import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {View} from 'react-native'
import {Button, ButtonIcon, ButtonText} from '@/components/Button/Button'
import {MagnifyingGlass_Stroke2_Corner0_Rounded as Glass} from '@/components/icons/MagnifyingGlass'
import * as Layout from '@/components/Layout'
import {StudioScreen} from '@/components/studio/StudioScreen/StudioScreen'
import {YourSubscriptions} from '@/components/subscriptions/subscriptions-pane/YourSubscriptions'
import {atoms as a} from '@/components/theme'
import {useBottomBarOffset} from '@/state/shell/bar-metrics/offsets'
import {MirvakSearchField} from './MirvakSearchField'

/** What comes to somebody again and again, with a search. */
export function MySubscriptionsScreen() {
  const {t} = useLingui()
  const paddingBottom = useBottomBarOffset(24)
  const [searchQuery, setSearchQuery] = useState('')
  const [isSearching, setSearching] = useState(false)
  return (
    <StudioScreen testID="mySubscriptionsScreen">
      <Layout.Header.Outer noBottomBorder>
        {isSearching ? (
          <>
            <View style={a.flex_1}>
              <MirvakSearchField
                value={searchQuery}
                onChangeText={setSearchQuery}
                onClear={() => setSearchQuery('')}
                placeholder={t`Search your subscriptions`}
                autoFocus
              />
            </View>
            <Button
              label={t`Cancel`}
              size="small"
              variant="ghost"
              color="secondary"
              onPress={() => {
                setSearching(false)
                setSearchQuery('')
              }}
            >
              <ButtonText>{t`Cancel`}</ButtonText>
            </Button>
          </>
        ) : (
          <>
            <Layout.Header.BackButton />
            <Layout.Header.Content>
              <Layout.Header.TitleText>{t`Your subscriptions`}</Layout.Header.TitleText>
            </Layout.Header.Content>
            <Layout.Header.Slot>
              <Button
                label={t`Search`}
                size="small"
                variant="ghost"
                color="secondary"
                shape="round"
                onPress={() => setSearching(true)}
              >
                <ButtonIcon icon={Glass} size="lg" />
              </Button>
            </Layout.Header.Slot>
          </>
        )}
      </Layout.Header.Outer>
      <Layout.Content
        keyboardShouldPersistTaps="handled"
        contentContainerStyle={[a.px_lg, a.pt_sm, {paddingBottom}]}
      >
        <YourSubscriptions searchQuery={searchQuery} />
      </Layout.Content>
    </StudioScreen>
  )
}
