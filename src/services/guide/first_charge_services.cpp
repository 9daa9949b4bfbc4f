/*
 * Keeps the offer open while the live `FirstCharge` value is 0; the operation grants all rewards
 * as one bundle and then sets the value to 1, which the view watches.
 */
#include "services/guide/first_charge_services.h"

#include "services/common/live_data.h"
#include "services/common/wallet.h"

namespace DiroDA {

FirstChargeUiViewService::FirstChargeUiViewService() {
    ReqMonitorProperty({PlayerPropertyToken::FirstCharge});
}

void FirstChargeUiViewService::OnReqBuildDataViewModel() {
    FirstChargeIsOpen = LiveData().FirstCharge.Value == 0;
}

void FirstChargeOperationService::OnImpBusinessOperation() {
    CurrencyDataInfoGroup bundle;
    for (const auto& [currencyId, amount] : Rewards)
        bundle.Add(currencyId, amount);
    Wallet wallet;
    MarkOpResult(wallet.Grant(bundle));
    wallet.Commit();
    LiveData().FirstCharge.Mod(1);
    MarkOpSuccess();
}

} // namespace DiroDA
