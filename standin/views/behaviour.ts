/*
 * Gives native views the events that a device sends by itself, such as an image that loads or a
 * screen that appears. The small tables built below are gathered by behave and put into
 * fabric.behaviours, where Fabric looks up a view by its name once a tree has been handed over.
 * Events go back through fabric.tell, some for any view of the kind and some only where the view
 * has the matching listener. A view whose mounting is told before behave has run gets none of
 * this.
 */
import {type Behaviour, type Fabric, WINDOW} from './fabric'
import type {Fields} from './fields'
import type {Node} from './nodes'
import {scrolling} from './scroll'

const INSETS = {top: 24, right: 0, bottom: 24, left: 0}
export const METRICS = {insets: INSETS, frame: {x: 0, y: 0, ...WINDOW}}

type Tell = (node: Node, event: string, news?: Record<string, unknown>) => void

/** What the phone's own views do by themselves. */
export function behave(fabric: Fabric, fields: Fields) {
  const tell: Tell = (node, event, news) => fabric.tell(node, `top${event}`, news)
  /** Some of React Native's own events go to those alone who have asked. */
  const answer: Tell = (node, event, news) => {
    // A Show event goes out as topShow, but only if the props hold an onShow.
    if (node.props[`on${event}`]) tell(node, event, news)
  }
  const views: Record<string, Behaviour> = {
    ...pages(answer),
    ...pictures(tell, answer),
    ...films(tell),
    RCTScrollView: scrolling(fabric),
    AndroidHorizontalScrollView: scrolling(fabric),
    AndroidTextInput: fields.behaviour,
  }
  for (const [name, behaviour] of Object.entries(views)) fabric.behaviours.set(name, behaviour)
}

const pages = (answer: Tell): Record<string, Behaviour> => ({
  RNCSafeAreaProvider: {
    mounted: node =>
      answer(node, 'InsetsChange', {
        ...METRICS,
        verticalCornerAdaptedInsets: INSETS,
        horizontalCornerAdaptedInsets: INSETS,
      }),
  },
  RNSScreen: {
    mounted: node => {
      answer(node, 'WillAppear')
      answer(node, 'Appear')
    },
  },
  ModalHostView: {mounted: node => answer(node, 'Show')},
  RNCWebView: {
    mounted: node => {
      const page = {
        url: node.props.newSource?.uri ?? '',
        title: '',
        loading: false,
        canGoBack: false,
        canGoForward: false,
        lockIdentifier: 0,
      }
      answer(node, 'LoadingStart', {...page, navigationType: 'other'})
      answer(node, 'LoadingFinish', page)
    },
  },
})

function pictures(tell: Tell, answer: Tell): Record<string, Behaviour> {
  const addressOf = ({props}: Node) => props.source?.[0]?.uri ?? props.src?.[0]?.uri
  const sourceOf = (node: Node) => {
    const url = String(addressOf(node) ?? '')
    return {url, uri: url, width: 800, height: 600, mediaType: 'image/jpeg', isAnimated: false}
  }
  const load = (node: Node) => {
    // A view without an address tells nothing, so an empty picture never seems loaded.
    if (!addressOf(node)) return
    tell(node, 'LoadStart')
    tell(node, 'Load', {source: sourceOf(node), cacheType: 'none'})
    tell(node, 'Display')
  }
  return {
    RCTImageView: {
      mounted: node => {
        answer(node, 'LoadStart')
        answer(node, 'Load', {source: sourceOf(node)})
        answer(node, 'LoadEnd')
      },
    },
    ViewManagerAdapter_ExpoImage: {
      mounted: load,
      updated: (node, before) => {
        // Fabric reports an update whenever the props object is another one, so without this
        // comparison a mere change of style would load the same picture again.
        if (addressOf(node) !== addressOf(before)) load(node)
      },
    },
  }
}

function films(tell: Tell): Record<string, Behaviour> {
  // One object can serve both kinds of view, as it keeps no state.
  const film: Behaviour = {mounted: node => tell(node, 'FirstFrameRender')}
  return {
    ViewManagerAdapter_ExpoCamera: {mounted: node => tell(node, 'CameraReady')},
    ViewManagerAdapter_ExpoVideo_SurfaceVideoView: film,
    ViewManagerAdapter_ExpoVideo_TextureVideoView: film,
  }
}
