declare const shadowed: unique symbol

/** A view with what the user did since it was loaded. */
export type Shadow<View> = View & {readonly [shadowed]?: true}

export const castAsShadow = <View>(view: View) => view as Shadow<View>

/** The mark of a record that is being written: it stands where the record's address will be. */
export const PENDING = 'pending'

/** Of which cached view a merged one was made: shadows lie on the cached one alone. */
const originals = new WeakMap<object, object>()

const shadowedViews = new WeakSet<object>()
/** Whether this very view was shown with more than was loaded, or is what was shown then. */
export const hasShadow = (view: object) => shadowedViews.has(view)

/**
 * Fields laid over cached views. They live as long as the view that they lie on: what is loaded later
 * starts without, and has only the account's own state from elsewhere (`ownState`).
 */
export function createShadows<AnyView extends object, Fields extends object, Own>(
  ownState: (view: AnyView) => Own,
  merge: (view: AnyView, fields: Partial<Fields>, own: Own) => AnyView,
) {
  const none: Partial<Fields> = {}
  const laid = new WeakMap<object, Partial<Fields>>()
  const results = new WeakMap<object, {fields: Partial<Fields>; own: Own; merged: AnyView}>()
  const originalOf = <View extends AnyView>(view: View) => (originals.get(view) ?? view) as View

  return {
    lay(shown: AnyView, fields: Partial<Fields>) {
      const view = originalOf(shown)
      const before = laid.get(view) ?? none
      const names = Object.keys(fields) as (keyof Fields)[]
      if (names.every(name => name in before && before[name] === fields[name])) return
      laid.set(view, {...before, ...fields})
      shadowedViews.add(view)
    },
    fieldsOn: (view: AnyView) => laid.get(originalOf(view)),
    /** Whether both were made of the same cached view. */
    isSame: (one: AnyView, other: AnyView) => originalOf(one) === originalOf(other),
    /** The same object as long as nothing has changed, so that it redraws nobody. */
    merged<View extends AnyView>(shown: View): Shadow<View> {
      const view = originalOf(shown)
      const fields = laid.get(view) ?? none
      const own = ownState(view)
      const before = results.get(view)
      if (before?.fields === fields && Object.is(before.own, own)) return before.merged as View
      const merged = merge(view, fields, own)
      results.set(view, {fields, own, merged})
      if (merged !== view) {
        originals.set(merged, view)
        shadowedViews.add(view).add(merged)
      }
      return castAsShadow(merged as View)
    },
  }
}
