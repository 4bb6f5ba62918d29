/*
 * Shows the shop's picture, or a monogram where there is none, and lets a tap replace it.
 * `useLogo` ties the photo picker to the form's draft: the picked address goes through `write` as
 * `logoUrl` and returns as `address` when the parent renders the new draft. Until the parent form
 * is saved, the new logo is part of that draft only.
 */
import {useLingui} from '@lingui/react/macro'
import {Image} from 'expo-image'
import {Pressable, StyleSheet, View} from 'react-native'
import {Loader} from '@/components/Loader/Loader'
import {usePicked} from '@/components/photos/usePickPhoto'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {monogram} from '@/lib/shop/shop-profile/form'
import {pickLogo} from '@/lib/shop/shop-profile/pick-logo'
import type {StoreProfile} from '@/lib/trade/api/types'
import {write} from './typed'

/**
 * Called by the parent and not by `Logo`, because the parent needs `isBusy` too: it keeps the save
 * button disabled until the pick is over. A save before that would go out without the new address.
 */
export const useLogo = (store: StoreProfile) => usePicked(logoUrl => write(store, {logoUrl}))

interface Props {
  name: string | undefined
  /**
   * Taken from the draft, so a picked logo is seen before it is saved. The name beside it comes
   * from the saved record.
   */
  address: string | null
  logo: ReturnType<typeof useLogo>
}

/** The shop's face over its name. */
export function Logo({name, address, logo: {isBusy, run}}: Props) {
  const {t} = useLingui()
  const {atoms, palette} = useTheme()
  // Uses the same test as the picture below, so an empty address counts as no logo just as null
  // does, and words and picture agree.
  const label = address ? t`Change the logo` : t`Add a logo`
  // While a pick is running the button is disabled, so a second one can't be started here. The
  // veil with the loader comes after the picture in the tree and therefore lies on top of it.
  return (
    <View style={[a.align_center, a.gap_sm]}>
      <Pressable
        testID="shopLogo"
        role="button"
        accessibilityLabel={label}
        aria-busy={isBusy}
        disabled={isBusy}
        onPress={() => run(pickLogo)}
        style={({pressed}) => [a.align_center, a.gap_sm, pressed && {opacity: 0.7}]}
      >
        <View style={[styles.face, atoms.bg_contrast_50]}>
          {address ? (
            <Image source={{uri: address}} contentFit="cover" style={StyleSheet.absoluteFill} />
          ) : (
            <Text style={[a.text_4xl, a.font_bold, atoms.text_contrast_medium]}>
              {monogram(name)}
            </Text>
          )}
          {isBusy && (
            <View style={[StyleSheet.absoluteFill, styles.busy]}>
              <Loader size="lg" fill="#FFFFFF" />
            </View>
          )}
        </View>
        <Text style={[a.text_sm, a.font_semi_bold, {color: palette.primary_600}]}>{label}</Text>
      </Pressable>
      <Text
        accessibilityRole="header"
        style={[a.text_2xl, a.font_bold, a.text_center, a.leading_snug]}
      >
        {name}
      </Text>
    </View>
  )
}

/**
 * The radius is half of 96, which makes the face a circle. `overflow: 'hidden'` cuts the picture
 * and the veil to it, as both fill the whole square.
 */
const styles = StyleSheet.create({
  face: {
    width: 96,
    height: 96,
    borderRadius: 48,
    overflow: 'hidden',
    alignItems: 'center',
    justifyContent: 'center',
  },
  busy: {backgroundColor: 'rgba(0,0,0,0.35)', alignItems: 'center', justifyContent: 'center'},
})
