/**
 * Two changes to the generated Android project work as one: the main application is edited to put
 * a package of the app's own in place of the library's, and the Java source of that package is
 * written for the build to find. The edit names the class without its package, so the file has to
 * land in the package taken from the Android config. Run again, it leaves the edit alone and
 * writes the Java file anew.
 */
const {mkdir, writeFile} = require('node:fs/promises')
const {join} = require('node:path')
const {withDangerousMod, withMainApplication} = require('expo/config-plugins')

const PACKAGES = 'PackageList(this).packages.apply {'
const LATE = 'LateTalksPackage'

const sourceOf = name => `package ${name};

import com.facebook.react.BaseReactPackage;
import com.facebook.react.bridge.NativeModule;
import com.facebook.react.bridge.ReactApplicationContext;
import com.facebook.react.module.model.ReactModuleInfo;
import com.facebook.react.module.model.ReactModuleInfoProvider;
import com.facebook.react.uimanager.ViewManager;
import com.oney.WebRTCModule.WebRTCModule;
import com.oney.WebRTCModule.WebRTCModulePackage;
import java.util.Collections;
import java.util.List;

/** Tells the name of the library's module, and makes it when it is first asked for. */
public class ${LATE} extends BaseReactPackage {
  private static final String NAME = "WebRTCModule";

  @Override
  public NativeModule getModule(String name, ReactApplicationContext context) {
    return NAME.equals(name) ? new WebRTCModule(context) : null;
  }

  @Override
  public ReactModuleInfoProvider getReactModuleInfoProvider() {
    ReactModuleInfo info =
        new ReactModuleInfo(NAME, WebRTCModule.class.getName(), false, false, false, false);
    return () -> Collections.singletonMap(NAME, info);
  }

  @Override
  public List<ViewManager> createViewManagers(ReactApplicationContext context) {
    return new WebRTCModulePackage().createViewManagers(context);
  }
}
`

/**
 * The library of talks sets up its connections, graphics and sound as soon as its module is made, which is
 * before the app's first line where the library's own package does it. This one waits for the first talk.
 */
module.exports = config => {
  const withPackage = withMainApplication(config, native => {
    const {contents} = native.modResults
    // The class name in the text shows that the swap is already there; PACKAGES stays in the file
    // after it, so without this check each run would add another.
    if (contents.includes(LATE)) return native
    if (!contents.includes(PACKAGES)) {
      throw new Error(`The main application lists its packages in another way than "${PACKAGES}"`)
    }
    // The swap stands first in the block, where the list from autolinking is already filled, and
    // leaves the other packages as they are.
    native.modResults.contents = contents.replace(
      PACKAGES,
      `${PACKAGES}
          replaceAll { if (it is com.oney.WebRTCModule.WebRTCModulePackage) ${LATE}() else it }`,
    )
    return native
  })
  return withDangerousMod(withPackage, [
    'android',
    async native => {
      const name = native.android.package
      const root = native.modRequest.platformProjectRoot
      // A package com.example.app gives the folders com/example/app, matching the package line in
      // the source.
      const folder = join(root, 'app/src/main/java', ...name.split('.'))
      await mkdir(folder, {recursive: true})
      await writeFile(join(folder, `${LATE}.java`), sourceOf(name))
      return native
    },
  ])
}
