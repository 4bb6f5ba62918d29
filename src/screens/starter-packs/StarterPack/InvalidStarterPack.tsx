/*
 * Draws the page for a pack that no longer has a list, with one button to delete it and one to go
 * back. StarterPackScreenInner comes here when list is missing, a case that its validity check
 * lets through for the pack's maker alone. The deletion runs in useDeletePack, whose isDeleting
 * disables the button and adds a loader until it ends.
 */
import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {Button, ButtonIcon, ButtonText} from '@/components/Button/Button'
import {StarterPack as StarterPackIcon} from '@/components/icons/StarterPack'
import * as Layout from '@/components/Layout'
import {Loader} from '@/components/Loader/Loader'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {useGoBack} from '@/state/shell/navigation/go-back'
import {useDeletePack} from '@/state/starter-packs/useDeletePack'

/** An own pack whose list is gone: nobody can be followed with it any more. */
export function InvalidStarterPack({rkey}: {rkey: string}) {
  const {t} = useLingui()
  const {text_contrast_medium} = useTheme().atoms
  // The button calls this through an arrow function, so the press event is not passed on as an
  // argument.
  const goBack = useGoBack()
  // OptionsMenu passes a listUri as well; here there is no list left to name, so the record key
  // has to do.
  const {isDeleting, deletePack} = useDeletePack({rkey})
  return (
    <>
      <Layout.ViewHeader title="" />
      <View
        testID="invalidStarterPack"
        style={[a.flex_1, a.align_center, a.gap_md, a.px_xl, {paddingTop: 72}]}
      >
        <StarterPackIcon width={56} fill={text_contrast_medium.color} />
        <Text accessibilityRole="header" style={[a.text_3xl, a.font_bold, a.text_center]}>
          {t`This starter pack has lost its people`}
        </Text>
        <Text style={[a.text_md, a.leading_snug, a.text_center, text_contrast_medium]}>
          {t`The list that held them was deleted. Nobody but you can open the pack.`}
        </Text>
        <View style={[a.w_full, a.gap_sm, a.pt_lg, {maxWidth: 320}]}>
          <Button
            testID="deleteStarterPackBtn"
            label={t`Delete starter pack`}
            size="large"
            color="negative_subtle"
            disabled={isDeleting}
            onPress={deletePack}
          >
            {isDeleting && <ButtonIcon icon={Loader} position="left" />}
            <ButtonText>{t`Delete starter pack`}</ButtonText>
          </Button>
          <Button label={t`Go back`} size="large" color="secondary" onPress={() => goBack()}>
            <ButtonText>{t`Go back`}</ButtonText>
          </Button>
        </View>
      </View>
    </>
  )
}
