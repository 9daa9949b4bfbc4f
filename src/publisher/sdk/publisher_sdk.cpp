#include "publisher/sdk/publisher_sdk.h"

#include "publisher/stand_in/stand_in_sdk.h"

namespace DiroDA {
namespace {

std::shared_ptr<PublisherSdk>& SdkInPlace() {
    static std::shared_ptr<PublisherSdk> sdk = std::make_shared<StandInSdk>();
    return sdk;
}

} // namespace

PublisherSdk& VuraruDuzuruAndroid::Sdk() {
    return Require(SdkInPlace());
}

void VuraruDuzuruAndroid::ReplaceSdk(std::shared_ptr<PublisherSdk> sdk) {
    SdkInPlace() = std::move(sdk);
}

VuraruDuzuruManger& VuraruDuzuruManger::Instance() {
    static VuraruDuzuruManger hub;
    return hub;
}

} // namespace DiroDA
